import type { TokenObject } from '@/core/tokenObject';
import type { EventType } from '@/modules/appointments/constants';

import type { RatingKey } from './constants';
import type { Survey } from './schemas';
import type { RatedDoctor, Rating } from './types';

export const ScreenNames = {
  StarRating: 'Modal__StarRating',
  ConfirmConsultDone: 'Modal__ConfirmConsultDone',
  IncompleteConsult: 'Modal__IncompleteConsultModal',
} as const;

type OfSurvey = { surveyid: string; data?: Survey; doctorData?: RatedDoctor };
export type StarRatingParams = OfSurvey & { __modifierKey: RatingKey };

/** Without `ratings` the form brings its draft back. */
type RatingParams = { surveyid?: string; ratings?: Rating[] | null };
type MissedParams = { surveyid: string; reason?: number };
type OrderParams = { orderData: { orderid?: string }; tokenObject?: TokenObject };

declare global {
  interface RouteParams {
    [ScreenNames.StarRating]: StarRatingParams;
    /** `source` is the list of appointments, or "PUSHNOTIF" for any prompt. */
    [ScreenNames.ConfirmConsultDone]: OfSurvey & { source?: string };
    [ScreenNames.IncompleteConsult]: OfSurvey;
  }

  interface FormParams {
    ConsultationRating: RatingParams & { virtualconsult?: boolean; doctorData?: RatedDoctor };
    PharmacyOrderRating: RatingParams & { partnerType?: string };
    VaRiroRating: RatingParams;
    HomeServiceRating: RatingParams;
    NoDoctorFeedback: MissedParams;
    SkippedConsultFeedback: MissedParams;
    AppointmentCancellation: { _eventType?: EventType; requestid?: string; token?: string };
    PharmacyCancellation: OrderParams;
    LabCancellation: OrderParams;
  }
}
