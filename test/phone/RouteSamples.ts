import type { SampleAccount } from '../../sandbox/controlTypes';

/**
 * What a feature's `routes.samples.ts` exports as `samples`. The keys are the names of routes that need params, and the
 * types of forms. Each function returns the params. It can also prepare the store, or create data in the sandbox.
 */
export type RouteSamples = Record<string, (account: SampleAccount) => unknown>;
