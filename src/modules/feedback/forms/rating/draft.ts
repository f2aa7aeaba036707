import type { FormItem, FormItems } from '@/modules/forms/types';

import type { Rating, RatingDraft } from '../../types';
import { chosenIn } from '../items';

export const STARS = 'starRating';

export const starsOf = (rows: readonly Rating[]) => rows.map(({ starRating }) => starRating ?? null);

function enteredIn(item: FormItem): RatingDraft[string] {
  if (item.id === STARS) return starsOf(item.value);
  return item.type === 'checkboxes' ? chosenIn(item).map(({ id }) => id) : (item.value ?? undefined);
}

/** Only what the patient entered: words and rules come from the form at every opening. */
export const draftOf = (data: FormItems): RatingDraft =>
  Object.fromEntries(Object.values(data).map((item) => [item.id, enteredIn(item)]));

export function withEntered(item: FormItem, entered: RatingDraft[string]): FormItem {
  if (!entered) return item;
  if (typeof entered === 'string') return { ...item, value: entered } as FormItem;
  if (item.type === 'checkboxes')
    return { ...item, value: entered.flatMap((ticked) => item.options.filter(({ id }) => id === ticked)) };
  return { ...item, value: item.value.map((row: Rating, index: number) => ({ ...row, starRating: entered[index] })) };
}
