import { isFSLE } from '@/modules/wallet/programmes/programmeChecks';

import type { FileCardProps } from './types';

/** Leaves out the coupons of the glucose-sensor programme, because a separate banner shows them. */
export function getVisibleCoupons({ coupons = [], hideCoupons }: FileCardProps) {
  if (hideCoupons) return [];
  return coupons.filter(({ programid }) => !isFSLE(programid));
}
