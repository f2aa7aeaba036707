import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

import { store } from '@/core/store/store';

import { HMODirect } from './slice';

const road = { partnercode: 'zirarira', demo: true };

export const samples: RouteSamples = {
  'hmodirect/waiting': () => ({ ...road, requesttoken: 'demo_zirarira' }),
  // A single member is led on to the doctors.
  'hmodirect/booking': () => {
    store.dispatch(HMODirect.savePartnerMemberships({ [road.partnercode]: ['M5550150', 'M5550151'] }));
    return { partnercode: road.partnercode };
  },
  'hmodirect/selection': () => road,
  'hmodirect/claim': () => ({ partnercode: road.partnercode }),
};

export const resilienceCases: ResilienceCases = {
  // A snackbar, which comes and goes on any day.
  'Flow__Accounts/Screen__HealthCareMemberLogin': { allowedTexts: /automatically/, temporaryTexts: /automatically/ },
};
