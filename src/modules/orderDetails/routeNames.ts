import type { OpenRoute } from '@/core/navigation/returnTo';
import type { TokenObject } from '@/core/tokenObject';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';

import type { KnownOrder } from './useOrderDetails';

/** A doctor's lab request, in the patient record that received it. */
type LabRequestFile = { token?: string; uploadid?: string };

export type LabRequestForm = {
  selectedToken?: string;
  uploadid?: string;
  /** As "2030-01-14". */
  appointmentDateString?: string;
  firstname?: string;
  lastname?: string;
  mobilenumber?: string;
  partnercode?: string;
  selectedBranch?: { item: BranchRecord };
};

export type CancellationAnswer = { cancelBooking: boolean; cancelReason: string };

declare global {
  interface RouteParams {
    [OrderScreenNames.OrderTypeSwitch]: ViewerParams | undefined;
    [OrderScreenNames.LabServiceType]: LabRequestFile | undefined;
    [OrderScreenNames.LabExpressOrder]: LabRequestFile | undefined;
    [OrderScreenNames.LabOrderResult]: { data?: LabRequestForm; pharmacyObject?: { partnercode?: string } } | undefined;
    [OrderScreenNames.OrderReport]: { tokenObject?: TokenObject; orderid?: string } | undefined;
    [OrderScreenNames.LabOrderDetails]: KnownOrder | undefined;
    [OrderScreenNames.OrderDetailsV3]: KnownOrder | undefined;
    [OrderScreenNames.OrderDetails_HomeServiceLabs]: KnownOrder | undefined;
    [OrderScreenNames.OrderDetails_VXHPExpress]: (KnownOrder & { fromPayment?: boolean }) | undefined;
    Modal__HPExpressCancellation: {
      prevState: OpenRoute<CancellationAnswer>;
      orderid?: string;
      selectedToken?: string;
      /** What was typed at a try that failed. */
      cancelReason?: string;
    };
  }
}
