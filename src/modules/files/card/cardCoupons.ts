import { isFSLE } from '@/modules/wallet/programmes/programmeChecks';

import type { FileCardProps } from './types';

/** Coupons of the glucose-sensor programme have a separate banner. */
export function getVisibleCoupons({ coupons = [], hideCoupons }: FileCardProps) {
  if (hideCoupons) return [];
  return coupons.filter(({ programid }) => !isFSLE(programid));
}
