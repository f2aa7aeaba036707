import { objectOf, text } from '@/core/schemas/schema';
import type { HealthAnswer } from '@/modules/healthRecords/healthUpdateSlice';

/** The store has the unit in `extradata`. Network requests have it in `answer`, for example "7.5 oz". */
const AmountPerBottleUnits = { Ounces: 'oz', Mililiters: 'ml' };

export const UnitData = Object.values(AmountPerBottleUnits).map((label) => ({ id: `id_${label}`, label }));

const parseUnit = objectOf({ label: text });

const getSelectedUnit = ({ extradata }: HealthAnswer) =>
  parseUnit(extradata?.unit)?.label ?? AmountPerBottleUnits.Ounces;

/** Matches "120 ml" or "ml", but not "html". */
const amountWithUnitPattern = /^(|.*[^a-z])(oz|ml)\.?\s*$/i;

/** A unit that the user has typed after the amount replaces the selected unit. */
export function parseAnswer(storedAnswer: HealthAnswer) {
  const answerText = String(storedAnswer.answer ?? '');
  const match = amountWithUnitPattern.exec(answerText);
  if (!match) return { amount: answerText, unit: getSelectedUnit(storedAnswer) };
  const [, amountBeforeUnit = '', typedUnit = ''] = match;
  return { amount: amountBeforeUnit.trim(), unit: typedUnit.toLowerCase() };
}

export const createUnitExtradata = (unitLabel: string) => ({ unit: UnitData.find(({ label }) => label === unitLabel) });

/** Replaces a decimal comma, because the number pad of some phones has no decimal point. */
export function addUnit(storedAnswer: HealthAnswer): HealthAnswer {
  if (storedAnswer.answer == null) return storedAnswer;
  const { amount, unit } = parseAnswer(storedAnswer);
  const amountWithPoint = amount.trim().replace(/,(?=\d)/, '.');
  const isSelectedUnit = unit === getSelectedUnit(storedAnswer);
  return {
    answer: amountWithPoint && `${amountWithPoint} ${unit}`,
    extradata: isSelectedUnit ? storedAnswer.extradata : createUnitExtradata(unit),
  };
}
