/*
 * Logs the opening of a campaign and then navigates to its doctors through the shared navigation
 * reference.
 */
import { logEvent } from '@/core/logging/logging';
import { navigationRef } from '@/core/navigation/references';

import type { BannerID } from './constants';
import { ScreenNames } from './routeNames';

export function openCampaign(bannerID: BannerID): void {
  logEvent('Advertisement__Opened')({ id: bannerID, source: 'Midsection' });
  // With `pop`, a campaign screen already in the stack is reused instead of stacking another.
  navigationRef.navigate(ScreenNames.DoctorsCampaign, { bannerID }, { pop: true, merge: true });
}
