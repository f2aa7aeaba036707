import type { TNCDataType } from './constants';

/** One tick box, as the screen answers it. */
export type Agreement = { optional: boolean; value: boolean };

/** The answers to each kind of terms, by the places of their boxes. */
export type AgreementsObj = Partial<Record<TNCDataType, Partial<Agreement>[]>>;

export const isAgreed = (agreements: readonly Partial<Agreement>[]): boolean =>
  agreements.every(({ optional, value }) => optional || value);

/** The answer of somebody who left instead of submitting, however many boxes there are. */
export const declined = (): Agreement[] => [{ value: false, optional: false }];
