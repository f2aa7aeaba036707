/*
 * Names the campaign route and adds its optional params to the global route types.
 */
import type { BannerID } from './constants';

export const ScreenNames = { DoctorsCampaign: 'campaign/DoctorsCampaign' } as const;

declare global {
  interface RouteParams {
    [ScreenNames.DoctorsCampaign]: { bannerID?: BannerID } | undefined;
  }
}
