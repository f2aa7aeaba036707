import { toInstant } from '@/core/dates/instants';
import type { TokenObject } from '@/core/tokenObject';
import type { Bills } from '@/modules/queueTokens/types';

import type { Bill } from './schemas';

/** Returns 0 for a bill without a date, so that this bill comes last. */
const getBillTime = ({ billDate }: Bill) => toInstant(billDate ?? 0).valueOf();

/** Returns the bills of all given patient records in one list, the newest bill first. @unused */
export function combineAndSortBills(
  patientRecords: (TokenObject | undefined)[],
  billsByToken: Record<string, Partial<Bills>>,
  excludedTokens: string[] = [],
): Bill[] {
  const allTokens = patientRecords.flatMap((patientRecord) => patientRecord?.token ?? []);
  const includedTokens = allTokens.filter((token) => !excludedTokens.includes(token));
  const bills = includedTokens.flatMap((token) => {
    const recordBills = billsByToken[token]?.data ?? [];
    return recordBills.map((bill) => ({ ...bill, token }));
  });
  return bills.sort((a, b) => getBillTime(b) - getBillTime(a));
}
