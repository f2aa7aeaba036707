/*
 * Supplies sample parameters for a route that takes a `SignUp` payload.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  Dudeze_FinishedSigningUp: () => ({ payload: { firstname: 'Liza', lastname: 'Reyes', responses: [] } }),
};
