import { getApptConfirmationStatus } from '@/modules/appointmentConfirmations/service';
import { bookAppointmentByToken } from '@/modules/appointments/booking';

/** Requests another date for the appointment in a clinic's reminder. Returns the id of the new booking request. */
export async function requestReschedule(reminderID: string, virtualconsult = false): Promise<string> {
  const { accesstoken, clinicinfo, queuedate } = await getApptConfirmationStatus(reminderID);
  const bookingRequest = {
    clinicid: clinicinfo?.clinicid ?? '',
    date: queuedate,
    virtualconsult,
    paymentmode: 'direct',
  };
  const { requestid = '' } = await bookAppointmentByToken(bookingRequest, { apptconfirmationtoken: accesstoken });
  return requestid;
}
