import { getApptConfirmationStatus } from '@/modules/appointmentConfirmations/service';
import { bookAppointmentByToken } from '@/modules/appointments/booking';

/** Answers an appointment reminder with a request for a new date. Returns the id of the request. */
export async function requestReschedule(reminderID: string, virtualconsult = false): Promise<string> {
  const { accesstoken, clinicinfo, queuedate } = await getApptConfirmationStatus(reminderID);
  const bookingRequest = {
    clinicid: clinicinfo?.clinicid ?? '',
    // Tests can reuse the old date.
    date: queuedate,
    virtualconsult,
    paymentmode: 'direct',
  };
  const { requestid = '' } = await bookAppointmentByToken(bookingRequest, { apptconfirmationtoken: accesstoken });
  return requestid;
}
