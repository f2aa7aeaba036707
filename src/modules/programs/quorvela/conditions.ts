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

const codes: Record<string, number> = {
  hypertension: 1,
  type1: 2,
  type2: 3,
  not_sure: 4,
  atrisk_hypertension: 5,
  atrisk_diabetes: 6,
};

/** In the order of the ticks. Diabetes goes by its type. */
export const conditionCodes = (ticked?: readonly Option[] | null, diabetesType?: Option['id'] | null): number[] =>
  (ticked ?? []).flatMap(({ id }) => codes[id === 'diabetes' ? (diabetesType ?? '') : id] ?? []);
