import type { CallRecord } from '@/core/navigation/callRecord';
import type { AppointmentRecord } from '@/modules/appointments/types';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';
import type { Clinic } from '@/modules/queueTokens/types';

/** A request, an appointment or an invitation, with what the booking form and the list of calls add to one. */
export type Consultation = AppointmentRecord & {
  id?: string;
  name?: string;
  picture_url?: { url?: string };
  /** It is about to be sent. */
  forSubmission?: boolean;
  /** Of one that was booked a moment ago: the reply, and the form's answers. */
  result?: number;
  redirect_url?: string;
  selectedConsultationType?: string;
  selectedClinic?: { clinicid?: string | number };
  selectedHMO?: { partnercode?: string };
  /** The call that is under way. */
  callInfo?: CallRecord;
};

/** A doctor, as far as anybody has told. */
export type ConsultedDoctor = AnyPerson & {
  usertag?: string;
  profiletag?: string;
  doctorname?: string;
  mainspecialty?: string;
  BookingReplyTimeGuarantee?: number;
  clinics?: Clinic[];
};
