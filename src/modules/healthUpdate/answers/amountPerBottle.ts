import { objectOf, text } from '@/core/schemas/schema';
import type { HealthAnswer } from '@/modules/healthRecords/healthUpdateSlice';

const AmountPerBottleUnits = { Ounces: 'oz', Mililiters: 'ml' };

export const UnitData = Object.values(AmountPerBottleUnits).map((label) => ({ id: `id_${label}`, label }));

const parseUnit = objectOf({ label: text });

const getSelectedUnit = ({ extradata }: HealthAnswer) =>
  parseUnit(extradata?.unit)?.label ?? AmountPerBottleUnits.Ounces;

/** Matches "120 ml" or "ml", but not "html". */
const amountWithUnitPattern = /^(.*[^a-z])?(oz|ml)\.?\s*$/i;

/** Splits a text such as "200 ml" into the amount and the unit. */
function splitAnswerText({ answer }: HealthAnswer): { amount: string; typedUnit?: string } {
  const answerText = String(answer ?? '');
  const match = amountWithUnitPattern.exec(answerText);
  if (!match) return { amount: answerText };
  const [, amountBeforeUnit = '', typedUnit = ''] = match;
  return { amount: amountBeforeUnit.trim(), typedUnit: typedUnit.toLowerCase() };
}

/** A typed unit, such as in "200 ml", replaces the selected unit. */
export function parseAnswer(storedAnswer: HealthAnswer) {
  const { amount, typedUnit } = splitAnswerText(storedAnswer);
  return { amount, unit: typedUnit ?? getSelectedUnit(storedAnswer) };
}

export const createUnitExtradata = (unitLabel: string) => ({ unit: UnitData.find(({ label }) => label === unitLabel) });

/** Converts an answer to the format of network requests, which have the unit in the text, such as "7.5 oz". */
export function toAmountWithUnit(storedAnswer: HealthAnswer): HealthAnswer {
  if (storedAnswer.answer == null) return storedAnswer;
  const { amount, typedUnit } = splitAnswerText(storedAnswer);
  // The number pad of some phones has a comma instead of a decimal point.
  const amountWithPoint = amount.trim().replace(/,(?=\d)/, '.');
  const selectedUnit = getSelectedUnit(storedAnswer);
  const unit = typedUnit ?? selectedUnit;
  // `extradata` contains the selected unit. If the user has typed another unit, select the typed one.
  const extradata = unit === selectedUnit ? storedAnswer.extradata : createUnitExtradata(unit);
  return { answer: amountWithPoint && `${amountWithPoint} ${unit}`, extradata };
}
