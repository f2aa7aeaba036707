import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

import { store } from '@/core/store/store';

import { HMODirect } from './slice';

const demoParams = { partnercode: 'zirarira', demo: true };

export const samples: RouteSamples = {
  'hmodirect/waiting': () => ({ ...demoParams, requesttoken: 'demo_zirarira' }),
  'hmodirect/booking': () => {
    // With a single member, this screen immediately opens the selection of the doctor.
    store.dispatch(HMODirect.savePartnerMemberships({ [demoParams.partnercode]: ['M5550150', 'M5550151'] }));
    return { partnercode: demoParams.partnercode };
  },
  'hmodirect/selection': () => demoParams,
  'hmodirect/claim': () => ({ partnercode: demoParams.partnercode }),
};

export const resilienceCases: ResilienceCases = {
  // The snackbar about the selected insurer appears and disappears even without an outage.
  'Flow__Accounts/Screen__HealthCareMemberLogin': { allowedTexts: /automatically/, temporaryTexts: /automatically/ },
};
