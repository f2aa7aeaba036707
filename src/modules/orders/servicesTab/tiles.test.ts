/*
 * Checks which screen and params the service tiles carry, resolving function entries first so that
 * flag changes show.
 */
import { setFlags } from '@test/flags';

import { ServiceTilesData_1 } from './tiles';

/**
 * Function entries run again on each call, so the pharmacy tile reads the flag as it is now.
 */
const getTiles = () => ServiceTilesData_1.map((tile) => (typeof tile === 'function' ? tile() : tile));

it('opens the pharmacy screen that the feature flag selects', () => {
  expect(getTiles()[0]?.screen).toBe('Pharmacy/PharmacyLanding');
  setFlags({ app_vxpharmacyv35: false });
  expect(getTiles()[0]?.screen).toBe('FormScreen');
});

it('passes the marker key of a new service to the form', () => {
  const markerKey = 'FormScreen.Services__HomeService--Services__LabTest';
  expect(getTiles()[1]).toMatchObject({ hasBadge: true, markerKey, params: { markerKey } });
});
