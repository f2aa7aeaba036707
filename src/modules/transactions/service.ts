import { instantText } from '@/core/dates/instants';
import { fewAtOnce } from '@/core/reading/fewAtOnce';
import { readAs } from '@/core/replies/readAs';
import { reportedInDetail } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import type { Bills } from '@/modules/queueTokens/types';

import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { type Bill, billsReply } from './replies';

const { updateBills, updateBillsAll, updateBillsMultiple } = ActionCreators.DoctorPatientsList;

const billsOf = (record?: TokenObject): Promise<Bill[]> =>
  record?.token
    ? reportedInDetail(LOGCRASH_TAGS.BILLS, _get(ENDPOINTS.bills, record).then(readAs(billsReply)))
    : Promise.reject();

/** The bills of one patient record. @unused */
export async function getBills(record: TokenObject, shouldStore = true): Promise<Bill[]> {
  const bills = await billsOf(record);
  if (shouldStore) store.dispatch(updateBills(record.token, bills));
  return bills;
}

/** The bills of all the account's records. */
export async function getAccountBills(): Promise<Bill[]> {
  const bills = await reportedInDetail(LOGCRASH_TAGS.BILLS_ALL, _get(ENDPOINTS.accountBills).then(readAs(billsReply)));
  store.dispatch(updateBillsAll(bills));
  return bills;
}

/** Stores the bills of several records in one step. A record whose bills don't come keeps the ones it had. @unused */
export async function getBillsBatched(records: TokenObject[]): Promise<void> {
  const lastUpdated = instantText();
  const found: Record<string, Bills> = {};
  await fewAtOnce(records, async (record) => {
    found[record.token] = { lastUpdated, data: await billsOf(record) };
  });
  if (Object.keys(found).length) store.dispatch(updateBillsMultiple(found));
}
