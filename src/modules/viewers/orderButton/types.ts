import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';

import type { ViewerParams } from '../types';

export type BannerConfig = {
  isBannerVisible: boolean;
  /** Whether the order button lies over the file. Otherwise, the file ends above the button. */
  lastComponentFloating: boolean;
};

export const defaultBannerConfig: BannerConfig = { isBannerVisible: false, lastComponentFloating: true };

export type OrderButtonProps = Pick<
  ViewerParams,
  'sender' | 'pagetype' | 'orderid' | 'channelid' | 'token' | 'uploadid'
> & {
  coupons?: ProgrammeCoupon[];
  /** True if the patient opened the file from an existing order. Hides the order button. */
  isNavigationPush?: boolean;
  /**
   * The route params of the file viewer, together with the fields of the stored file. Undefined in the other viewers.
   */
  screenParams?: ViewerParams;
  /** Must be the same function in each render, because an effect depends on it. */
  onBannerConfigChange?: (config: BannerConfig) => void;
};
