import { appVersions } from '@/core/config';
import { withDetailedCrashReport } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { getDeviceDetails } from '@/platform/device/device';

import { Delivery } from './deliverySlice';
import { ENDPOINTS, LOGCRASH_TAGS } from './endpoints';
import { getOrderData, type OrderOwner } from './service';
import { checkStatusInCancelledGroup } from './status/stages';

type Remarks = { remarks: string };
type OrderReport = Remarks & { orderid?: string };

/** Returns the versions of the app and the device, for the support team. */
export const getInfo = () => ({
  __dInfo: {
    codepushVersion: appVersions.codepushVersion,
    InternalVersion: appVersions.internalVersion,
    ...getDeviceDetails(),
  },
});

export const submitMedicineOrderReport = (owner: OrderOwner, report: OrderReport) =>
  sendReport({
    crashTag: LOGCRASH_TAGS.ORDER_REPORT,
    createURL: ENDPOINTS.medicineOrderReport,
    owner,
    report,
  });

export function submitDiagnosticOrderReport(owner: OrderOwner, report: OrderReport) {
  const usesAccountToken = !owner?.accesstoken;
  const createURL = usesAccountToken ? ENDPOINTS.diagnostics__account_orderReport : ENDPOINTS.diagnostics_orderReport;
  return sendReport({ crashTag: LOGCRASH_TAGS.ORDER_REPORT, createURL, owner, report });
}

/** Cancels a medicine order, a home visit or an express booking. All other orders need `cancelDiagnosticOrder`. */
export const cancelMedicineOrder = (owner: OrderOwner, order: { orderid?: string; reason?: string }) =>
  cancelOrder({
    createURL: ENDPOINTS.cancelMedicineOrder,
    owner,
    orderid: order.orderid,
    body: { cancelreason: order.reason ?? '' },
  });

export function cancelDiagnosticOrder(owner: OrderOwner, { orderid }: { orderid?: string }) {
  const usesAccountToken = !owner?.accesstoken;
  const createURL = usesAccountToken ? ENDPOINTS.diagnostics__account_orderCancel : ENDPOINTS.diagnostics_orderCancel;
  return cancelOrder({ createURL, owner, orderid });
}

type Cancellation = {
  createURL: (orderid?: string) => string;
  owner: OrderOwner;
  orderid?: string;
  body?: { cancelreason: string };
};

function cancelOrder({ createURL, owner, orderid = '', body }: Cancellation): Promise<unknown> {
  const sendCancellation = async () => {
    await _post(createURL(orderid), owner, body).then(parseAs(successResponseSchema));
    store.dispatch(Delivery.cancelOrder(orderid, body?.cancelreason));
  };
  const checkIfCancelled = async () => {
    // `getOrderData` also saves the cancelled order in the app's state.
    const { status } = await getOrderData(owner, orderid);
    return checkStatusInCancelledGroup(status);
  };
  // After a lost response, the back end can reject a second attempt, because the order is already cancelled.
  const cancellation = verifyOnFailure<unknown>(sendCancellation(), checkIfCancelled, { verifyAfter: 'any failure' });
  return withDetailedCrashReport(LOGCRASH_TAGS.ORDER_CANCEL, cancellation);
}

export const submitServicesSuggestion = (suggestion: Remarks) =>
  sendReport({
    crashTag: LOGCRASH_TAGS.SERVICES_SUGGESTION,
    // Other reports have an order id in their URL, so `sendReport` expects a function.
    createURL: () => ENDPOINTS.servicesSuggestion,
    report: suggestion,
  });

export const reportMedicineIssue = (report: Remarks) =>
  sendReport({ crashTag: LOGCRASH_TAGS.REPORT_ISSUE, createURL: () => ENDPOINTS.medicineIssueReport, report });

type ReportRequest = {
  crashTag: string;
  /** Throws an error if the order id is invalid. */
  createURL: (orderid?: string) => string;
  owner?: OrderOwner;
  report: OrderReport;
};

function sendReport({ crashTag, createURL, owner, report }: ReportRequest): Promise<unknown> {
  const sendRequest = async () => {
    // Call `createURL` inside this async function, so that its error is logged like a failed request.
    const url = createURL(report.orderid);
    return _post(url, owner, { ...report, ...getInfo() }).then(parseAs(successResponseSchema));
  };
  return withDetailedCrashReport(crashTag, sendRequest());
}
