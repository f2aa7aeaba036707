import type { OpenRoute } from '@/core/navigation/returnTo';
import type { TokenObject } from '@/core/tokenObject';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';

import type { OrderParams } from './useOrderDetails';

/** The file of a doctor's lab request. `token` identifies the patient's record at that doctor. */
type LabRequestFile = { token?: string; uploadid?: string };

export type LabRequestForm = {
  selectedToken?: string;
  uploadid?: string;
  /** A day such as "2030-01-14". */
  appointmentDateString?: string;
  firstname?: string;
  lastname?: string;
  mobilenumber?: string;
  partnercode?: string;
  selectedBranch?: { item: BranchRecord };
};

export type CancellationResult = { cancelBooking: boolean; cancelReason: string };

declare global {
  interface RouteParams {
    [OrderScreenNames.OrderTypeSwitch]: ViewerParams | undefined;
    [OrderScreenNames.LabServiceType]: LabRequestFile | undefined;
    [OrderScreenNames.LabExpressOrder]: LabRequestFile | undefined;
    [OrderScreenNames.LabOrderResult]: { data?: LabRequestForm; pharmacyObject?: { partnercode?: string } } | undefined;
    [OrderScreenNames.OrderReport]: { tokenObject?: TokenObject; orderid?: string } | undefined;
    [OrderScreenNames.LabOrderDetails]: OrderParams | undefined;
    [OrderScreenNames.OrderDetailsV3]: OrderParams | undefined;
    [OrderScreenNames.OrderDetails_HomeServiceLabs]: OrderParams | undefined;
    [OrderScreenNames.OrderDetails_VXHPExpress]: (OrderParams & { fromPayment?: boolean }) | undefined;
    Modal__HPExpressCancellation: {
      prevState: OpenRoute<CancellationResult>;
      orderid?: string;
      selectedToken?: string;
      /** The reason from the patient's last attempt to cancel, if there was one. */
      cancelReason?: string;
    };
  }
}
