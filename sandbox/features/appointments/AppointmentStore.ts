import { SeededRandom } from '../../random.ts';
import type { PatientRecord } from '../records/RecordStore.ts';
import { type Booking, isAccepted, isOpenRequest } from './Booking.ts';

type NewBooking = Pick<Booking, 'accountid' | 'doctor' | 'clinic' | 'patient' | 'day'> & Partial<Booking>;

export class AppointmentStore {
  private readonly bookings: Booking[] = [];
  private readonly random = new SeededRandom('appointments');
  private readonly getCurrentTime: () => number;

  constructor(getCurrentTime: () => number) {
    this.getCurrentTime = getCurrentTime;
  }

  add(fields: NewBooking): Booking {
    const booking: Booking = {
      id: this.random.createId(),
      time: '',
      virtual: fields.clinic.virtual,
      status: 'Pending',
      reason: '',
      asked: this.getCurrentTime(),
      complaint: '',
      invitetoken: '',
      ahead: 0,
      isNow: false,
      // `POST /control/appointments/:id` only accepts fields that the booking has, even if they are undefined.
      confirmationstatus: undefined,
      ...fields,
    };
    this.bookings.push(booking);
    return booking;
  }

  find(id: string): Booking | undefined {
    return this.bookings.find((booking) => booking.id === id);
  }

  findByRecord(record: PatientRecord): Booking[] {
    return this.bookings.filter((booking) => booking.record === record);
  }

  findByAccount(account: { id: string }): Booking[] {
    return this.bookings.filter(({ accountid }) => accountid === account.id);
  }

  /** Returns the account's booking requests for new patients, who have no record at the doctor. */
  findNewPatientRequests(account: { id: string }): Booking[] {
    return this.findByAccount(account).filter(({ record }) => !record);
  }

  findByReminder(reminderId: string): Booking | undefined {
    return this.bookings.find(({ reminder }) => reminder?.id === reminderId);
  }

  /**
   * Returns the appointment whose reminder has this access token. With the token, the patient can request another date,
   * but only once.
   */
  findMovable(accesstoken: string): Booking | undefined {
    return this.bookings.find(
      ({ reminder }) => reminder?.accesstoken === accesstoken && reminder.status !== 'rescheduled',
    );
  }

  findWithReminders(): Booking[] {
    return this.bookings.filter(({ reminder }) => reminder);
  }

  isAlreadyBooked(newBooking: Pick<Booking, 'accountid' | 'doctor' | 'clinic' | 'patient' | 'day'>): boolean {
    const { accountid, doctor, clinic, patient, day } = newBooking;
    // Only compare bookings of the same account, because several sample accounts have patients with the same name.
    const patientBookings = this.bookings.filter(
      (booking) => booking.accountid === accountid && getPatientKey(booking.patient) === getPatientKey(patient),
    );
    return patientBookings.some((booking) => {
      const isOpenAtDoctor = isOpenRequest(booking) && booking.doctor === doctor;
      const isActiveAppointment = isAccepted(booking) && booking.status !== 'Cancel';
      return isOpenAtDoctor || (isActiveAppointment && booking.clinic === clinic && booking.day === day);
    });
  }
}

const getPatientKey = ({ firstname, lastname, birthdate }: Booking['patient']) =>
  `${firstname} ${lastname} ${birthdate}`.toLowerCase();
