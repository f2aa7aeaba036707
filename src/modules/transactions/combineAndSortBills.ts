import { toInstant } from '@/core/dates/instants';
import type { TokenObject } from '@/core/tokenObject';
import type { Bills } from '@/modules/queueTokens/types';

import type { Bill } from './schemas';

const timeOf = ({ billDate }: Bill) => toInstant(billDate ?? 0).valueOf();

/** The bills of these records in one list, the latest first. @unused */
export const combineAndSortBills = (
  records: (TokenObject | undefined)[],
  bills: Record<string, Partial<Bills>>,
  excluded: string[] = [],
): Bill[] =>
  records
    .flatMap((record) => (record && !excluded.includes(record.token) ? [record.token] : []))
    .flatMap((token) => bills[token]?.data?.map((bill) => ({ ...bill, token })) ?? [])
    .sort((a, b) => timeOf(b) - timeOf(a));
