import type { TermsAnswer } from '@/modules/modals/terms/types';
import { HPExpressScreenNames } from '@/modules/orders/routeNames';
import type { MediaResult } from '@/modules/selectors/types';

import type { LabRequestRecord } from './labRequests';

export const ScreenName = 'BlankRequest__LabRequest';

/** A doctor's lab request, in the patient record that received it. */
type DoctorsRequest = { token?: string; uploadid?: string };

export type BlankRequestParams = DoctorsRequest & MediaResult & { __internalGroupKey?: string };

declare global {
  interface RouteParams {
    [ScreenName]: (BlankRequestParams & { __blankRequest?: BlankRequestParams }) | undefined;
    [HPExpressScreenNames.hpExpressIndex]: DoctorsRequest | undefined;
  }

  interface FormParams {
    Services__HomeService: {
      /** Values of `SpecialEntryPoints`; they shape the form in their order. */
      specialEntryPoints?: readonly string[];
      prescriptionDetails?: LabRequestRecord;
      /** The tests that every patient starts with. */
      testid?: readonly string[];
      __analyticsSource?: string;
    };
    Services__BranchVisit_HP: MediaResult & {
      prescriptionDetails?: LabRequestRecord;
      hp_tnc?: TermsAnswer | null;
      markerKey?: string;
    };
  }
}
