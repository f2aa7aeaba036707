import { objectOf, text } from '@/core/schemas/schema';
import type { HealthAnswer } from '@/modules/healthRecords/healthUpdateSlice';

const AmountPerBottleUnits = { Ounces: 'oz', Mililiters: 'ml' };

export const UnitData = Object.values(AmountPerBottleUnits).map((label) => ({ id: `id_${label}`, label }));

const parseUnit = objectOf({ label: text });

const getSelectedUnit = ({ extradata }: HealthAnswer) =>
  parseUnit(extradata?.unit)?.label ?? AmountPerBottleUnits.Ounces;

/** Matches "120 ml" or "ml", but not "html". */
const amountWithUnitPattern = /^(.*[^a-z])?(oz|ml)\.?\s*$/i;

/** A typed unit, such as in "200 ml", replaces the selected unit. */
export function parseAnswer(storedAnswer: HealthAnswer) {
  const answerText = String(storedAnswer.answer ?? '');
  const match = amountWithUnitPattern.exec(answerText);
  if (!match) return { amount: answerText, unit: getSelectedUnit(storedAnswer) };
  const [, amountBeforeUnit = '', typedUnit = ''] = match;
  return { amount: amountBeforeUnit.trim(), unit: typedUnit.toLowerCase() };
}

export const createUnitExtradata = (unitLabel: string) => ({ unit: UnitData.find(({ label }) => label === unitLabel) });

/** Converts an answer to the format of network requests, which have the unit in the text, such as "7.5 oz". */
export function toAmountWithUnit(storedAnswer: HealthAnswer): HealthAnswer {
  if (storedAnswer.answer == null) return storedAnswer;
  const { amount, unit } = parseAnswer(storedAnswer);
  // The number pad of some phones has a comma instead of a decimal point.
  const amountWithPoint = amount.trim().replace(/,(?=\d)/, '.');
  // Without a unit in the text, `unit` is the selected unit. If the text contains another unit, select that unit.
  const isUnitSelected = unit === getSelectedUnit(storedAnswer);
  const extradata = isUnitSelected ? storedAnswer.extradata : createUnitExtradata(unit);
  return { answer: amountWithPoint && `${amountWithPoint} ${unit}`, extradata };
}
