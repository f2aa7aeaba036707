import { toISOString } from '@/core/dates/instants';
import { forEachConcurrent } from '@/core/reading/forEachConcurrent';
import { withDetailedCrashReport } from '@/core/requests/parseResponse';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import type { Bills } from '@/modules/queueTokens/types';

import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { type Bill, billsResponseSchema } from './schemas';

const { updateBills, updateBillsAll, updateBillsMultiple } = ActionCreators.DoctorPatientsList;

function fetchBills(patientRecord?: TokenObject): Promise<Bill[]> {
  if (!patientRecord?.token) return Promise.reject();
  const request = _get(ENDPOINTS.bills, patientRecord).then(parseAs(billsResponseSchema));
  return withDetailedCrashReport(LOGCRASH_TAGS.BILLS, request);
}

/** Fetches the bills of one patient record. @unused */
export async function getBills(patientRecord: TokenObject, shouldStore = true): Promise<Bill[]> {
  const bills = await fetchBills(patientRecord);
  if (shouldStore) store.dispatch(updateBills(patientRecord.token, bills));
  return bills;
}

/** Updates the bills in the store, and returns them. */
export async function getAccountBills(): Promise<Bill[]> {
  const request = _get(ENDPOINTS.accountBills).then(parseAs(billsResponseSchema));
  const bills = await withDetailedCrashReport(LOGCRASH_TAGS.BILLS_ALL, request);
  store.dispatch(updateBillsAll(bills));
  return bills;
}

/** Fetches the bills of several patient records, and updates the store only once. @unused */
export async function getBillsBatched(patientRecords: TokenObject[]): Promise<void> {
  const startTime = toISOString();
  const billsByToken: Record<string, Bills> = {};
  // `forEachConcurrent` ignores failed requests, so the store keeps the previous bills of those patient records.
  await forEachConcurrent(patientRecords, async (patientRecord) => {
    const bills = await fetchBills(patientRecord);
    billsByToken[patientRecord.token] = { lastUpdated: startTime, data: bills };
  });
  const hasNewBills = Object.keys(billsByToken).length > 0;
  if (hasNewBills) store.dispatch(updateBillsMultiple(billsByToken));
}
