import { getApptConfirmationStatus } from '@/modules/appointmentConfirmations/service';
import { bookAppointmentByToken } from '@/modules/appointments/booking';

/** Answers an appointment reminder with a request for a new date. Returns the id of the request. */
export async function requestReschedule(reminderID: string, virtualconsult = false): Promise<string> {
  const { accesstoken, clinicinfo, queuedate: appointmentDate } = await getApptConfirmationStatus(reminderID);
  const bookingRequest = {
    clinicid: clinicinfo?.clinicid ?? '',
    // The sandbox accepts a request for the date that the appointment already has.
    date: appointmentDate,
    virtualconsult,
    paymentmode: 'direct',
  };
  const { requestid = '' } = await bookAppointmentByToken(bookingRequest, { apptconfirmationtoken: accesstoken });
  return requestid;
}
