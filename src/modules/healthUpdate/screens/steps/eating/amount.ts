import { recordOf, text } from '@/core/replies/shapes';
import type { HealthAnswer } from '@/modules/healthRecords/healthUpdateSlice';

const AmountPerBottleUnits = { Ounces: 'oz', Mililiters: 'ml' };

export const UnitData = Object.values(AmountPerBottleUnits).map((label) => ({ id: `id_${label}`, label }));

const savedUnit = ({ extradata }: HealthAnswer) =>
  recordOf({ label: text })(extradata?.unit)?.label ?? AmountPerBottleUnits.Ounces;

/** The amount without a unit at its end. Such a unit holds over the chosen one. */
export function parseAnswer(held: HealthAnswer) {
  const whole = String(held.answer ?? '').trim();
  const [, amount = whole, typed] = /^(|.*[^a-z])(oz|ml)\.?$/i.exec(whole) ?? [];
  return { amount: amount.trim(), unit: typed?.toLowerCase() ?? savedUnit(held) };
}

export const extradataOf = (label: string) => ({ unit: UnitData.find((unit) => unit.label === label) });

/** The answer as it stands while it is edited ("4"), or as the doctor reads it ("4 oz"). */
export function rewrite(held: HealthAnswer, form: 'bare' | 'withUnit'): HealthAnswer {
  const { amount, unit } = parseAnswer(held);
  return {
    answer: amount && form === 'withUnit' ? `${amount} ${unit}` : amount,
    extradata: unit === savedUnit(held) ? held.extradata : extradataOf(unit),
  };
}
