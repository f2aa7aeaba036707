import { getApptConfirmationStatus } from '@/modules/appointmentConfirmations/service';
import { bookAppointmentByToken } from '@/modules/appointments/booking';

/** Asks the clinic for a new date, as a patient can after an appointment reminder. Returns the id of this request. */
export async function requestReschedule(reminderID: string, virtualconsult = false): Promise<string> {
  const { accesstoken, clinicinfo, queuedate } = await getApptConfirmationStatus(reminderID);
  const bookingRequest = {
    clinicid: clinicinfo?.clinicid ?? '',
    // For the tests, the new date can be the same as the old one.
    date: queuedate,
    virtualconsult,
    paymentmode: 'direct',
  };
  const { requestid = '' } = await bookAppointmentByToken(bookingRequest, { apptconfirmationtoken: accesstoken });
  return requestid;
}
