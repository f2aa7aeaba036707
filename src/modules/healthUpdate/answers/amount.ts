import { objectOf, text } from '@/core/schemas/schema';
import type { HealthAnswer } from '@/modules/healthRecords/healthUpdateSlice';

const AmountPerBottleUnits = { Ounces: 'oz', Mililiters: 'ml' };

export const UnitData = Object.values(AmountPerBottleUnits).map((label) => ({ id: `id_${label}`, label }));

const savedUnit = ({ extradata }: HealthAnswer) =>
  objectOf({ label: text })(extradata?.unit)?.label ?? AmountPerBottleUnits.Ounces;

/** The amount without a unit at its end. Such a unit holds over the chosen one. */
export function parseAnswer(held: HealthAnswer) {
  const whole = String(held.answer ?? '');
  const [, amount, typed] = /^(|.*[^a-z])(oz|ml)\.?\s*$/i.exec(whole) ?? [];
  return { amount: amount?.trim() ?? whole, unit: typed?.toLowerCase() ?? savedUnit(held) };
}

export const extradataOf = (label: string) => ({ unit: UnitData.find((unit) => unit.label === label) });

/** As the doctor reads it: "7.5 oz", also where the phone's keypad writes "7,5". */
export function withUnit(held: HealthAnswer): HealthAnswer {
  if (held.answer == null) return held;
  const { amount: typed, unit } = parseAnswer(held);
  const amount = typed.trim().replace(/,(?=\d)/, '.');
  return {
    answer: amount && `${amount} ${unit}`,
    extradata: unit === savedUnit(held) ? held.extradata : extradataOf(unit),
  };
}
