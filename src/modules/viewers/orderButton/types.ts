import type { ProgrammeCoupon } from '@/modules/wallet/coupons';

import type { ViewerParams } from '../types';

/** What the viewer around the button shall do for it. */
export type BannerConfig = { isBannerVisible: boolean; lastComponentFloating: boolean };

export const withoutBanner: BannerConfig = { isBannerVisible: false, lastComponentFloating: true };

export type OrderButtonProps = Pick<
  ViewerParams,
  'sender' | 'pagetype' | 'orderid' | 'channelid' | 'token' | 'uploadid'
> & {
  coupons?: ProgrammeCoupon[];
  /** The viewer was opened from within another flow. */
  isNavigationPush?: boolean;
  /** All that is known of the file; only the file viewer gives it. */
  screenParams?: ViewerParams;
  /** Stays the same function. */
  buttonTypeSideEffect?: (config: BannerConfig) => void;
};
