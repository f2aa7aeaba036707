/*
 * Reduces form items to the values worth keeping in a draft, and puts such values back into newly
 * created items. Ticked options become their ids, star ratings become a list in row order, and
 * text stays as it is.
 */
import type { FormItem, FormItems } from '@/modules/forms/types';

import type { FormDraft, Rating } from '../types';
import type { StarItem } from './rating/RenderItem__StarRating';

export const STARS = 'starRating';

export const ratingsIn = (data: { [STARS]?: StarItem }) => data[STARS]?.value ?? [];

/**
 * The null keeps the position of a row without stars: ratings of 4, none and 5 become [4, null,
 * 5], which `withEntered` matches by index.
 */
export const starsOf = (rows: readonly Rating[]) => rows.map(({ starRating }) => starRating ?? null);

function enteredIn(item: FormItem): FormDraft[string] {
  if (item.type === 'checkboxes') return item.value?.map(({ id }) => id) ?? [];
  if (item.id === STARS) return starsOf(ratingsIn({ [STARS]: item as StarItem }));
  return typeof item.value === 'string' ? item.value : undefined;
}

/** Only what the patient entered: words and rules come from the form at every opening. */
export const draftOf = (data: FormItems): FormDraft =>
  Object.fromEntries(Object.values(data).map((item) => [item.id, enteredIn(item)]));

export function withEntered(item: FormItem, entered: FormDraft[string]): FormItem {
  if (!entered) return item;
  if (typeof entered === 'string') return { ...item, value: entered } as FormItem;
  // Keeps the order of the ids and drops ids without an option: ['b', 'x', 'a'] with the options a
  // and b restores b, then a.
  if (item.type === 'checkboxes')
    return { ...item, value: entered.flatMap((ticked) => item.options.filter(({ id }) => id === ticked)) };
  const rows = ratingsIn({ [STARS]: item as StarItem });
  return { ...item, value: rows.map((row, index) => ({ ...row, starRating: entered[index] })) } as FormItem;
}
