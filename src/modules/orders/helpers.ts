import type { Time } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import type { SnackbarShowOptions } from '@/core/snackbar/types';
import { Language } from '@/texts/Language';

import { partnerCodeMapper } from './partners/constants';
import type { BranchRecord } from './partners/replies';
import type { OrderRecord } from './replies';

const atButtons = (type: 'error' | 'success', message: string): SnackbarShowOptions => ({
  type,
  message,
  target: 'OrderDetailsActionButtons',
  fallbackToGeneric: true,
});

/** What the buttons under an order's details tell. */
export const snackBar_Lang = {
  orderCancelled: atButtons('error', Language.get('txt272')),
  reportSent: atButtons('success', Language.get('txt276')),
  cancellationFailed: atButtons('error', Language.get('txt353')),
  reportFailed: atButtons('error', Language.get('txt354')),
};

export const formatTargetDate = (date?: Time | null): string => toPhil(date, dateFormat);

type Ordered = Partial<Pick<OrderRecord, 'partnercode' | 'availmentid' | 'selectedBranch' | 'coupons'>>;

/** The branch that an order names, by its id or by its code; an empty record where there is none. */
export function getBranchItem(order: Ordered, lists: Record<string, BranchRecord[]>): Partial<BranchRecord> {
  const availed = order.availmentid ? order.coupons?.[0] : undefined;
  const key = availed ? availed.latestavailmentcode || availed.availmentcode : order.selectedBranch;
  const branches = lists[partnerCodeMapper[order.partnercode ?? ''] ?? ''];
  if (!key || !Array.isArray(branches)) return {};
  const byId = branches.find(({ id }) => id === key);
  const byCode = branches.find(({ branchCode }) => branchCode === key);
  return (order.availmentid ? (byId ?? byCode) : (byCode ?? byId)) ?? {};
}
