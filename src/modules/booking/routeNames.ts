import type { OpenRoute } from '@/core/navigation/returnTo';
import type { LOAResponseTypes } from '@/modules/appointments/resultCodes';
import type { AppointmentRecord } from '@/modules/appointments/types';
import type { BookingExtras, ConsultType } from '@/modules/doctors/booking';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

export const ScreenNames = {
  HMOPartnersList: 'Modal__HMOPartnersList',
  LOAResponseModal: 'Modal__LOAResponseModal',
} as const;

export const paramActionSource = {
  proceed: 'LOAResponseModal/Proceed',
  redirect: 'LOAResponseModal/Redirect',
} as const;

/** What the patient chose after the insurer's answer. */
type LOAResponseAnswer = { __source?: (typeof paramActionSource)[keyof typeof paramActionSource]; requestID?: string };

/** The doctor is named by one of the first three. */
export type BookingParams = BookingExtras &
  LOAResponseAnswer & {
    usertag?: string;
    /** Of one of the account's own doctors. */
    doctorID?: string;
    invitetoken?: string;
    /** A request that exists already: the form then only completes its letter of authorisation. */
    consultationDetails?: AppointmentRecord;
    patientData?: AnyPerson;
    __fromSuccessfulBooking?: boolean;
  };

export type LOAResponseParams = {
  prevState?: OpenRoute<LOAResponseAnswer>;
  type: keyof typeof LOAResponseTypes;
  response: number;
  data: {
    memberid?: string;
    loacode?: string;
    selectedConsultationType: ConsultType;
    selectedHMO: { partnercode?: string };
  };
  /** Of a request that waits for the insurer: its id, and the insurer's reference. */
  requestID?: string;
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
      /** The answer comes in this parameter, under `_key`. */
      __sourceRequest: string;
      extraScreenParams: { _key: string; targetData?: string; fieldName?: string };
    };
    [ScreenNames.LOAResponseModal]: LOAResponseParams;
  }
}
