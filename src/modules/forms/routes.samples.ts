/*
 * Gives sample params for both form routes, with just enough to open them.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  FormScreen: () => ({ formType: 'default' }),
  Modal__FormInstances: () => ({ prevRoute: { key: 'asking' } }),
};
