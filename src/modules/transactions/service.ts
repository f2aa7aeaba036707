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

const billsOf = (record?: TokenObject): Promise<Bill[]> =>
  record?.token
    ? withDetailedCrashReport(LOGCRASH_TAGS.BILLS, _get(ENDPOINTS.bills, record).then(parseAs(billsResponseSchema)))
    : Promise.reject();

/** The bills of one patient record. @unused */
export async function getBills(record: TokenObject, shouldStore = true): Promise<Bill[]> {
  const bills = await billsOf(record);
  if (shouldStore) store.dispatch(updateBills(record.token, bills));
  return bills;
}

/** The bills of all the account's records. */
export async function getAccountBills(): Promise<Bill[]> {
  const bills = await withDetailedCrashReport(
    LOGCRASH_TAGS.BILLS_ALL,
    _get(ENDPOINTS.accountBills).then(parseAs(billsResponseSchema)),
  );
  store.dispatch(updateBillsAll(bills));
  return bills;
}

/** Stores the bills of several records in one step. A record whose bills don't come keeps the ones it had. @unused */
export async function getBillsBatched(records: TokenObject[]): Promise<void> {
  const lastUpdated = toISOString();
  const found: Record<string, Bills> = {};
  await forEachConcurrent(records, async (record) => {
    found[record.token] = { lastUpdated, data: await billsOf(record) };
  });
  if (Object.keys(found).length) store.dispatch(updateBillsMultiple(found));
}
