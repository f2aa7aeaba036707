import { toObjectEnum } from '@/core/values';

export const ScreenNames = { TermsAndConditions: 'Flow__TermsAndConditions/TermsAndConditions' } as const;

/** The terms that a patient can be asked to agree to. */
export const TNCDataTypes = toObjectEnum([
  'default',
  'devudor',
  'tryit',
  'saxenda',
  'saxendaWeighNow',
  'couponGeneric',
  'vavadaRazirAvazi',
  'policyVavadaRazirAvazi',
  'dataPolicyHPExpress',
]);

export type TNCDataType = keyof typeof TNCDataTypes;
