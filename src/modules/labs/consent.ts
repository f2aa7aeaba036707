import { isAgreed } from '@/modules/modals/terms/agreements';
import { TNCDataTypes } from '@/modules/modals/terms/constants';
import type { TermsAnswer } from '@/modules/modals/terms/types';

/** The laboratory's data policy, with its box as it stands. */
export const dataPolicy = (value?: boolean | null) => ({
  dataType: TNCDataTypes.dataPolicyHPExpress,
  agreements: [{ value: Boolean(value) }],
});

/** The same where agreeing sends the request. */
export const dataPolicyToSubmit = { ...dataPolicy(false), showPrimary: true, primaryText: 'Submit' };

export const hasConsented = ({ value }: Partial<TermsAnswer>): boolean => !!value?.length && isAgreed(value);
