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

/** The notices that the order details screen shows after the patient has tried to cancel or report an order. */
export const snackBar_Lang = {
  orderCancelled: createActionButtonsSnackbar('error', Language.get('txt272')),
  reportSent: createActionButtonsSnackbar('success', Language.get('txt276')),
  cancellationFailed: createActionButtonsSnackbar('error', Language.get('txt353')),
  reportFailed: createActionButtonsSnackbar('error', Language.get('txt354')),
};

export const formatTargetDate = (date?: Time | null): string => toPhil(date, dateFormat);

type OrderWithBranch = Partial<Pick<OrderRecord, 'partnercode' | 'availmentid' | 'selectedBranch' | 'coupons'>>;

/** Returns the branch of an order, or an empty object if the order has no branch. */
export function getBranchItem(
  order: OrderWithBranch,
  branchesByPartner: Record<string, BranchRecord[]>,
): Partial<BranchRecord> {
  const { partnercode = '', availmentid, coupons, selectedBranch } = order;
  const wasPlacedWithCoupon = !!availmentid;
  const coupon = wasPlacedWithCoupon ? coupons?.[0] : undefined;
  // If the patient has used a coupon, the coupon contains the id or the code of the branch.
  const branchIDOrCode = coupon ? coupon.latestavailmentcode || coupon.availmentcode : selectedBranch;
  const branches = branchesByPartner[partnerCodeMapper[partnercode] ?? ''];
  if (!branchIDOrCode || !Array.isArray(branches)) return {};

  const branchByID = branches.find(({ id }) => id === branchIDOrCode);
  const branchByCode = branches.find(({ branchCode }) => branchCode === branchIDOrCode);
  // The id of one branch can equal the code of another branch. For orders with a coupon, the id takes precedence.
  const branch = wasPlacedWithCoupon ? (branchByID ?? branchByCode) : (branchByCode ?? branchByID);
  return branch ?? {};
}
