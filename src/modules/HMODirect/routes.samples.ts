import type { BadDays } from '@test/badDay/BadDay';
import type { RouteSamples } from '@test/phone/RouteSamples';

const road = { partnercode: 'zirarira', demo: true };

export const samples: RouteSamples = {
  'hmodirect/waiting': () => ({ ...road, requesttoken: 'demo_zirarira' }),
  'hmodirect/booking': () => road,
  'hmodirect/selection': () => road,
  'hmodirect/claim': () => ({ partnercode: road.partnercode }),
};

export const badDays: BadDays = {
  // A snackbar, which comes and goes on any day.
  'Flow__Accounts/Screen__HealthCareMemberLogin': { alsoSays: /automatically/, mayLack: /automatically/ },
};
