/*
 * Provides sample params that open the campaign route with a themed campaign.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = { 'campaign/DoctorsCampaign': () => ({ bannerID: '25RW' }) };
