/*
 * Builds the route params that open the data policy, and checks the answer that comes back.
 */
import { hasRequiredAgreements } from '@/modules/modals/terms/agreements';
import { TNCDataTypes } from '@/modules/modals/terms/constants';
import type { TermsResult } from '@/modules/modals/terms/types';

export const createDataPolicyParams = (hasAgreed?: boolean | null) => ({
  dataType: TNCDataTypes.dataPolicyHPExpress,
  agreements: [{ value: Boolean(hasAgreed) }],
});

export const dataPolicyWithSubmitParams = {
  ...createDataPolicyParams(false),
  showPrimary: true,
  primaryText: 'Submit',
};

/**
 * Missing or empty agreements count as no consent, whatever `hasRequiredAgreements` returns for an
 * empty list.
 */
export const hasConsented = ({ value: agreements }: Partial<TermsResult>): boolean =>
  !!agreements?.length && hasRequiredAgreements(agreements);
