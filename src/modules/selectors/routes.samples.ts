import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  'Flow__Selectors/ItemSelector': () => ({ dataType: 'CitiesAndProvinces' }),
};
