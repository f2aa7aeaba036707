import { isFSLE } from '@/modules/wallet/programmes/programmeChecks';

import type { FileCardProps } from './types';

/** The coupons that a card shows. Those of the glucose-sensor programme have a banner of their own elsewhere. */
export const shownCoupons = ({ coupons = [], hideCoupons }: FileCardProps) =>
  hideCoupons ? [] : coupons.filter(({ programid }) => !isFSLE(programid));
