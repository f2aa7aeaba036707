import type { Option } from '@/modules/forms/choices/option';

export const conditionsOptions = [
  { id: 'diabetes', value: 'Diabetes' },
  { id: 'hypertension', value: 'Hypertension' },
  { id: 'atrisk_hypertension', value: 'At Risk Hypertension' },
  { id: 'atrisk_diabetes', value: 'At Risk Diabetes' },
];

export const diabetesTypesOptions = [
  { id: 'type1', value: 'Type 1' },
  { id: 'type2', value: 'Type 2' },
  { id: 'not_sure', value: 'Not sure' },
];

/** The back end's codes for conditions and types of diabetes, by the ids of the options. */
const codesByOptionId: Record<string, number> = {
  hypertension: 1,
  type1: 2,
  type2: 3,
  not_sure: 4,
  atrisk_hypertension: 5,
  atrisk_diabetes: 6,
};

/**
 * Returns the codes of the ticked conditions. For diabetes, returns the code of the diabetes type, because diabetes
 * itself has no code.
 */
export function getConditionCodes(
  tickedConditions?: readonly Option[] | null,
  diabetesType?: Option['id'] | null,
): number[] {
  const optionIds = (tickedConditions ?? []).map(({ id }) => (id === 'diabetes' ? (diabetesType ?? '') : id));
  return optionIds.flatMap((optionId) => codesByOptionId[optionId] ?? []);
}
