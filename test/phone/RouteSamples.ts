import type { SampleAccount } from '../../sandbox/controlTypes';

/**
 * What a feature's `routes.samples.ts` exports as `samples`: for each route that doesn't open without, its parameters.
 * A sample may also fill the store or play the other side. A form of the host stands under its `formType`.
 */
export type RouteSamples = Record<string, (account: SampleAccount) => unknown>;
