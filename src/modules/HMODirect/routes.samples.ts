import type { RouteSamples } from '@test/phone/RouteSamples';

const road = { partnercode: 'zirarira', demo: true };

export const samples: RouteSamples = {
  'hmodirect/waiting': () => ({ ...road, requesttoken: 'demo_zirarira' }),
  'hmodirect/booking': () => road,
  'hmodirect/selection': () => road,
  'hmodirect/claim': () => ({ partnercode: road.partnercode }),
};
