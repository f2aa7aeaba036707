import type { OpenRoute } from '@/core/navigation/returnTo';
import type { LOAResponseTypes } from '@/modules/appointments/resultCodes';
import type { AppointmentRecord } from '@/modules/appointments/types';
import type { ConsultType, OptionalBookingParams } from '@/modules/doctors/booking';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

export const ScreenNames = {
  HMOPartnersList: 'Modal__HMOPartnersList',
  LOAResponseModal: 'Modal__LOAResponseModal',
} as const;

export const paramActionSource = {
  proceed: 'LOAResponseModal/Proceed',
  redirect: 'LOAResponseModal/Redirect',
} as const;

type LOAResponseModalResult = {
  __source?: (typeof paramActionSource)[keyof typeof paramActionSource];
  requestID?: string;
};

/** Either `usertag`, `doctorID` or `invitetoken` identifies the doctor. */
export type BookingParams = OptionalBookingParams &
  LOAResponseModalResult & {
    usertag?: string;
    /** The key of a doctor in the store's `DoctorPatientsList`. */
    doctorID?: string;
    invitetoken?: string;
    /** An existing booking request. If set, the patient only completes its letter of authorisation (LOA). */
    consultationDetails?: AppointmentRecord;
    patientData?: AnyPerson;
    __fromSuccessfulBooking?: boolean;
  };

export type InsurerResponseParams = {
  prevState?: OpenRoute<LOAResponseModalResult>;
  type: keyof typeof LOAResponseTypes;
  /** The insurer's result code, or the HTTP status if the verification request has failed. */
  response: number;
  data: {
    memberid?: string;
    loacode?: string;
    selectedConsultationType: ConsultType;
    selectedHMO: { partnercode?: string };
  };
  /** The ID of the booking request, if it is waiting for the insurer's approval. */
  requestID?: string;
  /** The insurer's reference number, if the request is waiting for approval. */
  loacode?: string;
};

declare global {
  interface FormParams {
    BookingAppointment: BookingParams;
  }

  interface RouteParams {
    [ScreenNames.HMOPartnersList]: {
      data?: { partnercode: string; name?: string }[];
      selected?: string | null;
      prevState?: OpenRoute<object>;
      /**
       * The name of the route param in which the previous screen receives the result. For the name `card` and the
       * `_key` "hmo", the screen receives `{ card: { hmo: { value } } }`.
       */
      __sourceRequest: string;
      extraScreenParams: { _key: string; targetData?: string; fieldName?: string };
    };
    [ScreenNames.LOAResponseModal]: InsurerResponseParams;
  }
}
