import type { SampleAccount } from '../../sandbox/controlTypes';

/**
 * The samples in a feature's `routes.samples.ts`: functions that return params for a route or form. Each key is the
 * name of a route, or the type of a form.
 */
export type RouteSamples = Record<string, (account: SampleAccount) => unknown>;
