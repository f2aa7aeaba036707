/** One tick box, as the screen answers it. */
export type Agreement = { optional: boolean; value: boolean };

export const isAgreed = (agreements: readonly Partial<Agreement>[]): boolean =>
  agreements.every(({ optional, value }) => optional || value);

/** The answer of somebody who left instead of submitting, however many boxes there are. */
export const declined = (): Agreement[] => [{ value: false, optional: false }];
