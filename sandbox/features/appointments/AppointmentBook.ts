import { SeededRandom } from '../../random.ts';
import type { PatientRecord } from '../records/RecordBook.ts';
import { type Booking, isOpen, isTaken } from './Booking.ts';

type NewBooking = Pick<Booking, 'accountid' | 'doctor' | 'clinic' | 'patient' | 'day'> & Partial<Booking>;

export class AppointmentBook {
  private readonly bookings: Booking[] = [];
  private readonly random = new SeededRandom('appointments');
  private readonly now: () => number;

  constructor(now: () => number) {
    this.now = now;
  }

  add(booking: NewBooking): Booking {
    const added: Booking = {
      id: this.random.id(),
      time: '',
      virtual: booking.clinic.virtual,
      status: 'Pending',
      reason: '',
      asked: this.now(),
      complaint: '',
      invitetoken: '',
      ahead: 0,
      isNow: false,
      confirmationstatus: undefined,
      ...booking,
    };
    this.bookings.push(added);
    return added;
  }

  find(id: string): Booking | undefined {
    return this.bookings.find((booking) => booking.id === id);
  }

  ofRecord(record: PatientRecord): Booking[] {
    return this.bookings.filter((booking) => booking.record === record);
  }

  ofAccount(account: { id: string }): Booking[] {
    return this.bookings.filter(({ accountid }) => accountid === account.id);
  }

  /** What an account has asked for as a new patient, until the clinic takes it on. */
  newRequestsOf(account: { id: string }): Booking[] {
    return this.bookings.filter(({ accountid, record }) => accountid === account.id && !record);
  }

  withReminder(id: string): Booking | undefined {
    return this.bookings.find(({ reminder }) => reminder?.id === id);
  }

  /** A reminder's credential is good for one new date. */
  withReminderAccess(accesstoken: string): Booking | undefined {
    return this.bookings.find(
      ({ reminder }) => reminder?.accesstoken === accesstoken && reminder.status !== 'rescheduled',
    );
  }

  reminded(): Booking[] {
    return this.bookings.filter(({ reminder }) => reminder);
  }

  /** Whether this person waits for an answer of the doctor already, or has an appointment at the clinic that day. */
  isBooked(wanted: Pick<Booking, 'accountid' | 'doctor' | 'clinic' | 'patient' | 'day'>): boolean {
    const { accountid, doctor, clinic, patient, day } = wanted;
    return this.bookings.some(
      (known) =>
        // All sample accounts have the same names.
        known.accountid === accountid &&
        nameOf(known.patient) === nameOf(patient) &&
        ((isOpen(known) && known.doctor === doctor) ||
          (isTaken(known) && known.clinic === clinic && known.day === day && known.status !== 'Cancel')),
    );
  }
}

const nameOf = ({ firstname, lastname, birthdate }: Booking['patient']) =>
  `${firstname} ${lastname} ${birthdate}`.toLowerCase();
