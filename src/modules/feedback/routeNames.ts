import type { TokenObject } from '@/core/tokenObject';
import type { AppointmentListName } from '@/modules/appointments/constants';

import type { RatingKey } from './constants';
import type { Survey } from './schemas';
import type { RatedDoctor, Rating } from './types';

export const ScreenNames = {
  StarRating: 'Modal__StarRating',
  ConfirmConsultDone: 'Modal__ConfirmConsultDone',
  IncompleteConsult: 'Modal__IncompleteConsultModal',
} as const;

/** The drafts of the survey's forms and `leaveFeedback.ts` also depend on `surveyid`. */
type SurveyParams = { surveyid: string; data?: Survey; doctorData?: RatedDoctor };
export type StarRatingParams = SurveyParams & { __modifierKey: RatingKey };

/**
 * `ratings` contains the stars that the patient has already selected. Without `ratings`, the form restores its draft.
 */
type RatingParams = { surveyid?: string; ratings?: Rating[] | null };
/** `reason` is the `value` of the selected option in `ReasonsOptions`. */
type MissedConsultationParams = { surveyid: string; reason?: number };
type OrderParams = { orderData: { orderid?: string }; tokenObject?: TokenObject };

declare global {
  interface RouteParams {
    [ScreenNames.StarRating]: StarRatingParams;
    /** `source` is the route name of the list of appointments, or "PUSHNOTIF" if the survey opens automatically. */
    [ScreenNames.ConfirmConsultDone]: SurveyParams & { source?: string };
    [ScreenNames.IncompleteConsult]: SurveyParams;
  }

  interface FormParams {
    ConsultationRating: RatingParams & { virtualconsult?: boolean; doctorData?: RatedDoctor };
    PharmacyOrderRating: RatingParams & { partnerType?: string };
    VaRiroRating: RatingParams;
    HomeServiceRating: RatingParams;
    NoDoctorFeedback: MissedConsultationParams;
    SkippedConsultFeedback: MissedConsultationParams;
    AppointmentCancellation: { _eventType?: AppointmentListName; requestid?: string; token?: string };
    PharmacyCancellation: OrderParams;
    LabCancellation: OrderParams;
  }
}
