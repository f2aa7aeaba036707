import type { OpenRoute } from '@/core/navigation/returnTo';
import type { UnclaimedRecord } from '@/modules/appointmentConfirmations/schemas';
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
  /** Its `requestid` and `token` are enough. */
  data: Consultation;
  doctorID?: string;
  usertag?: string;
  doctorData?: ConsultedDoctor;
  patientData?: AnyPerson;
  /** The booking form has just sent it; `isInvite`: in answer to an invitation. */
  __fromSuccessfulBooking?: boolean;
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
    /** From a reminder, from the home screen's finds, or after one of these was claimed. */
    [ScreenNames.ApptConfirmationIntermediary]:
      | { reminderid?: string; unverifiedTokens?: UnclaimedRecord[]; apptConfirmationToken?: string }
      | undefined;
    [ScreenNames.ApptConfirmationCancelOrReschedule]: {
      reminderID: string;
      /** The reminder itself tells neither its kind nor its hour. */
      visit: Pick<Consultation, 'virtualconsult' | 'starttime'>;
      prevState?: OpenRoute<{ reminderID: string }>;
    };
    /** The running online consultations of the account, or the past ones of one patient record. */
    'Flow__Calls/Sessions': { showType?: 'active'; token?: string; tokenObject?: { token: string } } | undefined;
    'Flow__Notices/ArchivedMergedTokens': undefined;
  }
}
