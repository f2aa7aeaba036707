import { getApptConfirmationStatus } from '@/modules/appointmentConfirmations/service';
import { bookAppointmentByToken } from '@/modules/appointments/booking';

/** Asks to move a visit, in answer to the clinic's reminder with this id; gives the new request's id. */
export async function requestReschedule(reminderID: string, virtualconsult = false): Promise<string> {
  const { accesstoken, clinicinfo, queuedate } = await getApptConfirmationStatus(reminderID);
  const wish = { clinicid: clinicinfo?.clinicid ?? '', date: queuedate, virtualconsult, paymentmode: 'direct' };
  const { requestid = '' } = await bookAppointmentByToken(wish, { apptconfirmationtoken: accesstoken });
  return requestid;
}
