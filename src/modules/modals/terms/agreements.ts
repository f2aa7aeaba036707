import type { TermsType } from './constants';

/** One checkbox below the terms. `value` is true if the patient agrees. */
export type Agreement = { optional: boolean; value: boolean };

/** The agreements to several kinds of terms. Each list is in the order of the checkboxes. */
export type AgreementsObj = Partial<Record<TermsType, Partial<Agreement>[]>>;

export const hasRequiredAgreements = (agreements: readonly Partial<Agreement>[]): boolean =>
  agreements.every(({ optional, value }) => optional || value);

/** One declined agreement is enough to decline the terms. */
export const createDeclinedAgreements = (): Agreement[] => [{ value: false, optional: false }];
