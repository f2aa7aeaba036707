import { appVersions } from '@/core/config';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { withDetailedCrashReport } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { getDeviceDetails } from '@/platform/device/device';

import { Delivery } from './deliverySlice';
import { ENDPOINTS, LOGCRASH_TAGS } from './endpoints';
import { getOrderData, type OptionalPatientRecord } from './service';
import { checkStatusInCancelledGroup } from './status/stages';

type Report = { remarks: string };
type OrderReport = Report & { orderid?: string };

/** Details of the app and the device, for the support team. */
export const getInfo = () => ({
  __dInfo: {
    codepushVersion: appVersions.codepushVersion,
    InternalVersion: appVersions.internalVersion,
    ...getDeviceDetails(),
  },
});

export const submitMedicineOrderReport = (patientRecord: OptionalPatientRecord, report: OrderReport) =>
  sendReport({
    crashTag: LOGCRASH_TAGS.ORDER_REPORT,
    getURL: ENDPOINTS.medicineOrderReport,
    patientRecord,
    report,
  });

export function submitDiagnosticOrderReport(patientRecord: OptionalPatientRecord, report: OrderReport) {
  const hasRecordToken = !!patientRecord?.accesstoken;
  const getURL = hasRecordToken ? ENDPOINTS.diagnostics_orderReport : ENDPOINTS.diagnostics__account_orderReport;
  return sendReport({ crashTag: LOGCRASH_TAGS.ORDER_REPORT, getURL, patientRecord, report });
}

/** Orders of the type "diagnostics" need `cancelDiagnosticOrder` instead. */
export const cancelMedicineOrder = (
  patientRecord: OptionalPatientRecord,
  order: { orderid?: string; reason?: string },
) =>
  cancelOrder({
    getURL: ENDPOINTS.cancelMedicineOrder,
    patientRecord,
    orderid: order.orderid,
    body: { cancelreason: order.reason ?? '' },
  });

export function cancelDiagnosticOrder(patientRecord: OptionalPatientRecord, { orderid }: { orderid?: string }) {
  const hasRecordToken = !!patientRecord?.accesstoken;
  const getURL = hasRecordToken ? ENDPOINTS.diagnostics_orderCancel : ENDPOINTS.diagnostics__account_orderCancel;
  return cancelOrder({ getURL, patientRecord, orderid });
}

type Cancellation = {
  getURL: (orderid?: string) => string;
  /** The patient record to which the order belongs. Missing if the order belongs to the account. */
  patientRecord: OptionalPatientRecord;
  orderid?: string;
  body?: { cancelreason: string };
};

function cancelOrder({ getURL, patientRecord, orderid = '', body }: Cancellation): Promise<unknown> {
  const sendCancellation = async () => {
    await _post(getURL(orderid), patientRecord, body).then(parseAs(successResponseSchema));
    store.dispatch(Delivery.cancelOrder(orderid, body?.cancelreason));
  };
  const checkIfCancelled = async () => {
    // `getOrderData` also saves the cancelled order in the app's state.
    const { status } = await getOrderData(patientRecord, orderid);
    return checkStatusInCancelledGroup(status);
  };
  const request = sendCancellation();
  // The back end can reject the cancellation because the order is already cancelled. So check the order after any
  // failure, and resolve if it is cancelled.
  const cancellation = checkOutcomeOnFailure<unknown>(request, checkIfCancelled, { checkAfter: 'any failure' });
  return withDetailedCrashReport(LOGCRASH_TAGS.ORDER_CANCEL, cancellation);
}

export const submitServicesSuggestion = (suggestion: Report) =>
  sendReport({
    crashTag: LOGCRASH_TAGS.SERVICES_SUGGESTION,
    getURL: () => ENDPOINTS.servicesSuggestion,
    report: suggestion,
  });

export const reportMedicineIssue = (report: Report) =>
  sendReport({ crashTag: LOGCRASH_TAGS.REPORT_ISSUE, getURL: () => ENDPOINTS.medicineIssueReport, report });

type ReportRequest = {
  crashTag: string;
  /** Throws an error if the order id is invalid. */
  getURL: (orderid?: string) => string;
  /** The patient record to which the order belongs. Missing if the order belongs to the account. */
  patientRecord?: OptionalPatientRecord;
  report: OrderReport;
};

function sendReport({ crashTag, getURL, patientRecord, report }: ReportRequest): Promise<unknown> {
  const sendRequest = async () => {
    // Call `getURL` inside this async function, so that its error is logged like a failed request.
    const url = getURL(report.orderid);
    return _post(url, patientRecord, { ...report, ...getInfo() }).then(parseAs(successResponseSchema));
  };
  return withDetailedCrashReport(crashTag, sendRequest());
}
