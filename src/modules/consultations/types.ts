import type { CallRecord } from '@/core/navigation/callRecord';
import type { AppointmentRecord } from '@/modules/appointments/types';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';
import type { Clinic } from '@/modules/queueTokens/types';

/**
 * An appointment, a booking request or an invitation. Some fields are only added by the booking form, or during a call
 * with the doctor.
 */
export type Consultation = AppointmentRecord & {
  id?: string;
  name?: string;
  picture_url?: { url?: string };
  /** True in the summary that the booking form shows before the patient sends the request. */
  forSubmission?: boolean;
  /** The ongoing call with the doctor. */
  callInfo?: CallRecord;

  /** After a booking: the result from the back end, one of `BookAppointmentResults`. */
  result?: number;
  /** After a booking: the payment page. */
  redirect_url?: string;
  /** After a booking: what the patient selected in the booking form. */
  selectedConsultationType?: string;
  selectedClinic?: { clinicid?: string | number };
  selectedHMO?: { partnercode?: string };
};

/** A doctor. All fields are optional, because some doctors are only known from a booking request. */
export type ConsultedDoctor = AnyPerson & {
  usertag?: string;
  profiletag?: string;
  doctorname?: string;
  mainspecialty?: string;
  /** The number of hours within which the doctor promises to respond to a booking request. */
  BookingReplyTimeGuarantee?: number;
  clinics?: Clinic[];
};
