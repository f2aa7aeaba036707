import type { TermsResult } from '@/modules/modals/terms/types';
import { HPExpressScreenNames } from '@/modules/orders/routeNames';
import type { MediaResult } from '@/modules/selectors/types';

import type { LabRequest } from './labRequests';

export const ScreenName = 'BlankRequest__LabRequest';

/** Identifies a doctor's lab request. `token` identifies the patient's record at this doctor. */
type DoctorRequestParams = { token?: string; uploadid?: string };

export type BlankRequestParams = DoctorRequestParams & MediaResult & { __internalGroupKey?: string };

declare global {
  interface RouteParams {
    [ScreenName]: (BlankRequestParams & { __blankRequest?: BlankRequestParams }) | undefined;
    [HPExpressScreenNames.hpExpressIndex]: DoctorRequestParams | undefined;
  }

  interface FormParams {
    Services__HomeService: {
      /** Values of `SpecialEntryPoints`, which change the settings of the form. */
      specialEntryPoints?: readonly string[];
      /** The lab request of the first patient. */
      prescriptionDetails?: LabRequest;
      /** The ids of tests that are already selected for each patient. */
      testid?: readonly string[];
      __analyticsSource?: string;
    };
    Services__BranchVisit_HP: MediaResult & {
      prescriptionDetails?: LabRequest;
      /** The patient's consent to the laboratory's data policy. */
      hp_tnc?: TermsResult | null;
      /** The key of a tile that is marked as new. The mark disappears when the form opens. */
      markerKey?: string;
    };
  }
}
