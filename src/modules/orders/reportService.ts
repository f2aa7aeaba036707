import { appVersions } from '@/core/config';
import { readAs } from '@/core/replies/readAs';
import { doneReply } from '@/core/replies/results';
import { orFound } from '@/core/requests/orFound';
import { reportedInDetail } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { deviceDetails } from '@/platform/device/device';

import { Delivery } from './deliverySlice';
import { ENDPOINTS, LOGCRASH_TAGS } from './endpoints';
import { getOrderData, type OrderToken } from './service';
import { checkStatusInCancelledGroup } from './status/stages';

type Remarks = { remarks: string };
type Report = Remarks & { orderid?: string };

/** What the support has to know of the phone and the app. */
export const getInfo = () => ({
  __dInfo: {
    codepushVersion: appVersions.codepushVersion,
    InternalVersion: appVersions.internalVersion,
    ...deviceDetails(),
  },
});

export const submitMedicineOrderReport = (record: OrderToken, report: Report) =>
  send(LOGCRASH_TAGS.ORDER_REPORT, () => ENDPOINTS.medicineOrderReport(report.orderid), record, report);

export function submitDiagnosticOrderReport(record: OrderToken, report: Report) {
  const address = record?.accesstoken ? ENDPOINTS.diagnostics_orderReport : ENDPOINTS.diagnostics__account_orderReport;
  return send(LOGCRASH_TAGS.ORDER_REPORT, () => address(report.orderid), record, report);
}

/** Cancels visits at home and express bookings too. */
export const cancelMedicineOrder = (record: OrderToken, order: { orderid?: string; reason?: string }) =>
  cancel(ENDPOINTS.cancelMedicineOrder, record, order.orderid, { cancelreason: order.reason ?? '' });

export function cancelDiagnosticOrder(record: OrderToken, { orderid }: { orderid?: string }) {
  const address = record?.accesstoken ? ENDPOINTS.diagnostics_orderCancel : ENDPOINTS.diagnostics__account_orderCancel;
  return cancel(address, record, orderid);
}

function cancel(
  address: (orderid?: string) => string,
  record: OrderToken,
  orderid = '',
  body?: { cancelreason: string },
): Promise<unknown> {
  const post = async () => {
    await _post(address(orderid), record, body).then(readAs(doneReply));
    store.dispatch(Delivery.cancelOrder(orderid, body?.cancelreason));
  };
  const isCancelled = async () => checkStatusInCancelledGroup((await getOrderData(record, orderid)).status);
  return reportedInDetail(LOGCRASH_TAGS.ORDER_CANCEL, orFound<unknown>(post(), isCancelled, 'any failure'));
}

export const submitServicesSuggestion = (suggestion: Remarks) =>
  send(LOGCRASH_TAGS.SERVICES_SUGGESTION, () => ENDPOINTS.servicesSuggestion, undefined, suggestion);

export const reportMedicineIssue = (report: Remarks) =>
  send(LOGCRASH_TAGS.REPORT_ISSUE, () => ENDPOINTS.medicineIssueReport, undefined, report);

/** The address is made in here, so that an id that can't stand in it is a failure like any other. */
function send(tag: string, address: () => string, record: OrderToken, report: Report): Promise<unknown> {
  const post = async () => _post(address(), record, { ...report, ...getInfo() }).then(readAs(doneReply));
  return reportedInDetail(tag, post());
}
