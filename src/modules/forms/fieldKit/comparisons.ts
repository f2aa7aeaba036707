import type { Comparison } from './types';

export const identity: Comparison = (value, optionValue) => value === optionValue;

/** @unused */
// biome-ignore lint/suspicious/noDoubleEquals: the back end sends some numbers as texts
export const identityLoose: Comparison = (value, optionValue) => value == optionValue;

export const itemIDComparison: Comparison = (value, optionValue) => value?.id === optionValue?.id;
