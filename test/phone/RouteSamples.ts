import type { SampleAccount } from '../../sandbox/controlTypes';

/**
 * The type of `samples` in a feature's `routes.samples.ts`. Each key is a form type, or the name of a route that needs
 * params. Each function returns the params, and can prepare the store or create data in the sandbox.
 */
export type RouteSamples = Record<string, (account: SampleAccount) => unknown>;
