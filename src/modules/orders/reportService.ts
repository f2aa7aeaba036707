import { appVersions } from '@/core/config';
import { withDetailedCrashReport } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { deviceDetails } from '@/platform/device/device';

import { Delivery } from './deliverySlice';
import { ENDPOINTS, LOGCRASH_TAGS } from './endpoints';
import { getOrderData, type OrderToken } from './service';
import { checkStatusInCancelledGroup } from './status/stages';

type Remarks = { remarks: string };
type Report = Remarks & { orderid?: string };

/** Device and app versions, for the support team. */
export const getInfo = () => ({
  __dInfo: {
    codepushVersion: appVersions.codepushVersion,
    InternalVersion: appVersions.internalVersion,
    ...deviceDetails(),
  },
});

export const submitMedicineOrderReport = (record: OrderToken, report: Report) =>
  sendReport(LOGCRASH_TAGS.ORDER_REPORT, () => ENDPOINTS.medicineOrderReport(report.orderid), record, report);

export function submitDiagnosticOrderReport(record: OrderToken, report: Report) {
  const createURL = record?.accesstoken
    ? ENDPOINTS.diagnostics_orderReport
    : ENDPOINTS.diagnostics__account_orderReport;
  return sendReport(LOGCRASH_TAGS.ORDER_REPORT, () => createURL(report.orderid), record, report);
}

/** Also cancels home visits and express bookings of the laboratory. */
export const cancelMedicineOrder = (record: OrderToken, order: { orderid?: string; reason?: string }) =>
  cancelOrder(ENDPOINTS.cancelMedicineOrder, record, order.orderid, { cancelreason: order.reason ?? '' });

export function cancelDiagnosticOrder(record: OrderToken, { orderid }: { orderid?: string }) {
  const createURL = record?.accesstoken
    ? ENDPOINTS.diagnostics_orderCancel
    : ENDPOINTS.diagnostics__account_orderCancel;
  return cancelOrder(createURL, record, orderid);
}

function cancelOrder(
  createURL: (orderid?: string) => string,
  record: OrderToken,
  orderid = '',
  body?: { cancelreason: string },
): Promise<unknown> {
  const sendCancellation = async () => {
    await _post(createURL(orderid), record, body).then(parseAs(successResponseSchema));
    store.dispatch(Delivery.cancelOrder(orderid, body?.cancelreason));
  };
  const checkIfCancelled = async () => {
    const { status } = await getOrderData(record, orderid);
    return checkStatusInCancelledGroup(status);
  };
  const cancellation = verifyOnFailure<unknown>(sendCancellation(), checkIfCancelled, 'any failure');
  return withDetailedCrashReport(LOGCRASH_TAGS.ORDER_CANCEL, cancellation);
}

export const submitServicesSuggestion = (suggestion: Remarks) =>
  sendReport(LOGCRASH_TAGS.SERVICES_SUGGESTION, () => ENDPOINTS.servicesSuggestion, undefined, suggestion);

export const reportMedicineIssue = (report: Remarks) =>
  sendReport(LOGCRASH_TAGS.REPORT_ISSUE, () => ENDPOINTS.medicineIssueReport, undefined, report);

function sendReport(tag: string, createURL: () => string, record: OrderToken, report: Report): Promise<unknown> {
  // `createURL` throws for an invalid order id. Within the promise, that is logged like any other error.
  const send = async () => _post(createURL(), record, { ...report, ...getInfo() }).then(parseAs(successResponseSchema));
  return withDetailedCrashReport(tag, send());
}
