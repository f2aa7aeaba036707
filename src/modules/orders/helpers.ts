import type { Time } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import type { SnackbarShowOptions } from '@/core/snackbar/types';
import { Language } from '@/texts/Language';

import { partnerCodeMapper } from './partners/constants';
import type { BranchRecord } from './partners/schemas';
import type { OrderRecord } from './schemas';

const createActionButtonsSnackbar = (type: 'error' | 'success', message: string): SnackbarShowOptions => ({
  type,
  message,
  target: 'OrderDetailsActionButtons',
  fallbackToGeneric: true,
});

/** The snackbars for the action buttons below an order's details. */
export const snackBar_Lang = {
  orderCancelled: createActionButtonsSnackbar('error', Language.get('txt272')),
  reportSent: createActionButtonsSnackbar('success', Language.get('txt276')),
  cancellationFailed: createActionButtonsSnackbar('error', Language.get('txt353')),
  reportFailed: createActionButtonsSnackbar('error', Language.get('txt354')),
};

export const formatTargetDate = (date?: Time | null): string => toPhil(date, dateFormat);

type BranchOrder = Partial<Pick<OrderRecord, 'partnercode' | 'availmentid' | 'selectedBranch' | 'coupons'>>;

/**
 * Finds the branch of an order by its id or code. Returns an empty object if there is none. An order with an
 * `availmentid` has the branch in its first coupon.
 */
export function getBranchItem(
  order: BranchOrder,
  branchesByPartner: Record<string, BranchRecord[]>,
): Partial<BranchRecord> {
  const coupon = order.availmentid ? order.coupons?.[0] : undefined;
  const branchKey = coupon ? coupon.latestavailmentcode || coupon.availmentcode : order.selectedBranch;
  const partnerKey = partnerCodeMapper[order.partnercode ?? ''] ?? '';
  const branches = branchesByPartner[partnerKey];
  if (!branchKey || !Array.isArray(branches)) return {};
  const branchByID = branches.find(({ id }) => id === branchKey);
  const branchByCode = branches.find(({ branchCode }) => branchCode === branchKey);
  const branch = order.availmentid ? (branchByID ?? branchByCode) : (branchByCode ?? branchByID);
  return branch ?? {};
}
