import { appVersions } from '@/core/config';
import { orFound } from '@/core/requests/orFound';
import { readAs } from '@/core/requests/readAs';
import { reportedInDetail } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';
import { doneReply } from '@/core/requests/results';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';
import { deviceDetails } from '@/platform/device/device';

import { Delivery } from './deliverySlice';
import { ENDPOINTS, LOGCRASH_TAGS } from './endpoints';
import { getOrderData, type OrderToken } from './service';
import { checkStatusInCancelledGroup } from './status/groups';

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

export function submitMedicineOrderReport(record: OrderToken, report: Report, callbacks?: Callbacks): void {
  const address = () => ENDPOINTS.medicineOrderReport(report.orderid);
  send(LOGCRASH_TAGS.ORDER_REPORT, address, record, report, callbacks);
}

export function submitDiagnosticOrderReport(record: OrderToken, report: Report, callbacks?: Callbacks): void {
  const address = record?.accesstoken ? ENDPOINTS.diagnostics_orderReport : ENDPOINTS.diagnostics__account_orderReport;
  send(LOGCRASH_TAGS.ORDER_REPORT, () => address(report.orderid), record, report, callbacks);
}

/** Cancels visits at home and express bookings too. */
export function cancelMedicineOrder(
  record: OrderToken,
  { orderid, reason: cancelreason = '' }: { orderid?: string; reason?: string },
  callbacks?: Callbacks,
): void {
  cancel(ENDPOINTS.cancelMedicineOrder, record, orderid, { cancelreason }, callbacks);
}

export function cancelDiagnosticOrder(record: OrderToken, { orderid }: { orderid?: string }, callbacks?: Callbacks) {
  const address = record?.accesstoken ? ENDPOINTS.diagnostics_orderCancel : ENDPOINTS.diagnostics__account_orderCancel;
  cancel(address, record, orderid, undefined, callbacks);
}

function cancel(
  address: (orderid?: string) => string,
  record: OrderToken,
  orderid = '',
  body?: { cancelreason: string },
  callbacks?: Callbacks,
): void {
  const post = async () => {
    await _post(address(orderid), record, body).then(readAs(doneReply));
    store.dispatch(Delivery.cancelOrder(orderid, body?.cancelreason));
  };
  const isCancelled = async () => checkStatusInCancelledGroup((await getOrderData(record, orderid)).status);
  const cancelled = orFound<unknown>(post(), isCancelled, 'any failure');
  settle(reportedInDetail(LOGCRASH_TAGS.ORDER_CANCEL, cancelled), callbacks);
}

export function submitServicesSuggestion(suggestion: Remarks, callbacks?: Callbacks): void {
  send(LOGCRASH_TAGS.SERVICES_SUGGESTION, () => ENDPOINTS.servicesSuggestion, undefined, suggestion, callbacks);
}

export function reportMedicineIssue(report: Remarks, callbacks?: Callbacks): void {
  send(LOGCRASH_TAGS.REPORT_ISSUE, () => ENDPOINTS.medicineIssueReport, undefined, report, callbacks);
}

/** The address is made in here, so that an id that can't stand in it is a failure like any other. */
function send(tag: string, address: () => string, record: OrderToken, report: Report, callbacks?: Callbacks): void {
  const post = async () => _post(address(), record, { ...report, ...getInfo() }).then(readAs(doneReply));
  settle(reportedInDetail(tag, post()), callbacks);
}
