import { toObjectEnum } from '@/core/values';

export const ScreenNames = { TermsAndConditions: 'Flow__TermsAndConditions/TermsAndConditions' } as const;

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

export type TermsType = keyof typeof TNCDataTypes;
