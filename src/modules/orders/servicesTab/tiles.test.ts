import { setFlags } from '@test/flags';

import { ServiceTilesData_1 } from './tiles';

const tiles = () => ServiceTilesData_1.map((tile) => (typeof tile === 'function' ? tile() : tile));

it('leads to the pharmacy that the flag chooses now', () => {
  expect(tiles()[0]?.screen).toBe('Pharmacy/PharmacyLanding');
  setFlags({ app_vxpharmacyv35: false });
  expect(tiles()[0]?.screen).toBe('FormScreen');
});

it('hands a new service’s marker to the form that notes it', () => {
  const markerKey = 'FormScreen.Services__HomeService--Services__LabTest';
  expect(tiles()[1]).toMatchObject({ hasBadge: true, markerKey, params: { markerKey } });
});
