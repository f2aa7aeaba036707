import type { Comparison } from './types';

export const identity: Comparison = (held, item) => held === item;

/** @unused */
// biome-ignore lint/suspicious/noDoubleEquals: the back end sends numbers as texts too
export const identityLoose: Comparison = (held, item) => held == item;

export const itemIDComparison: Comparison = (held, item) => held?.id === item?.id;
