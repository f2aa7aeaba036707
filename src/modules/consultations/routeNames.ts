import type { OpenRoute } from '@/core/navigation/returnTo';
import type { UnverifiedRecord } from '@/modules/appointmentConfirmations/schemas';
import type { RequirementsInfo } from '@/modules/appointments/types';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import type { Consultation, ConsultedDoctor } from './types';

export const ScreenNames = {
  ConsultationDetails: 'Flow__Appointments/ConsultationDetails',
  Requirements: 'Flow__Appointments/Requirements',
  BookingInvite: 'Flow__Appointments/BookingInvite',
  ConsultationEventTypeNow: 'Flow__Appointments/ConsultationEventTypeNow',
  ApptConfirmationIntermediary: 'Flow__Appointments/ApptConfirmationIntermediary',
  ApptConfirmationCancelOrReschedule: 'Flow__Appointments/ApptConfirmationCancelOrReschedule',
} as const;

export type ConsultationDetailsParams = {
  /** The ID and the patient token are enough. The screen fetches the other fields. */
  data: Consultation;
  doctorID?: string;
  usertag?: string;
  doctorData?: ConsultedDoctor;
  patientData?: AnyPerson;
  /** Whether the patient has just sent the request with the booking form. */
  __fromSuccessfulBooking?: boolean;
  /** Whether the patient has just booked with a doctor's invitation. */
  isInvite?: boolean;
  reminderID?: string;
};

declare global {
  interface RouteParams {
    [ScreenNames.ConsultationDetails]: ConsultationDetailsParams;
    [ScreenNames.Requirements]: Pick<Consultation, 'requirements'> & {
      _requirementsInfo?: RequirementsInfo;
      viewOnly?: boolean;
    };
    [ScreenNames.BookingInvite]: { invitetoken?: string; usertag?: string };
    [ScreenNames.ConsultationEventTypeNow]: { token: string; reminderID?: string; isBabyBook?: boolean };
    [ScreenNames.ApptConfirmationIntermediary]:
      | {
          reminderid?: string;
          /** Patient records that the patient can add ("claim") to the account, each with its appointment reminder. */
          unverifiedTokens?: UnverifiedRecord[];
          /** The token of the patient record that was just added to the account. */
          apptConfirmationToken?: string;
        }
      | undefined;
    [ScreenNames.ApptConfirmationCancelOrReschedule]: {
      reminderID: string;
      /** Fields of the appointment that the reminder may lack. */
      visit: Pick<Consultation, 'virtualconsult' | 'starttime'>;
      prevState?: OpenRoute<{ reminderID: string }>;
    };
    /**
     * With `showType`: the account's ongoing online consultations. Otherwise, all consultations of a patient record.
     */
    'Flow__Calls/Sessions': { showType?: 'active'; token?: string; tokenObject?: { token: string } } | undefined;
    'Flow__Notices/ArchivedMergedTokens': undefined;
  }
}
