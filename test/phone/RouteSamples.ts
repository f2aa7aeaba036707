import type { SampleAccount } from '../../sandbox/controlTypes';

/**
 * What a feature's `routes.samples.ts` exports as `samples`. Each key is a form type, or the name of a route that needs
 * params. Each function returns the params. It can also prepare the store, or create data in the sandbox.
 */
export type RouteSamples = Record<string, (account: SampleAccount) => unknown>;
