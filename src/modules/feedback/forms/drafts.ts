import type { FormItem, FormItems } from '@/modules/forms/types';

import type { FormDraft, Rating } from '../types';
import type { StarRatingItem } from './rating/RenderItem__StarRating';

export const starRatingId = 'starRating';

export const getRatings = (items: { [starRatingId]?: StarRatingItem }) => items[starRatingId]?.value ?? [];

export const getStars = (ratings: readonly Rating[]) => ratings.map(({ starRating }) => starRating ?? null);

function getDraftValue(item: FormItem): FormDraft[string] {
  if (item.type === 'checkboxes') return item.value?.map(({ id }) => id) ?? [];
  if (item.id === starRatingId) return getStars((item as StarRatingItem).value ?? []);
  return typeof item.value === 'string' ? item.value : undefined;
}

/** Returns only the values of the items, because the form creates the items again when it opens. */
export const createDraft = (items: FormItems): FormDraft =>
  Object.fromEntries(Object.values(items).map((item) => [item.id, getDraftValue(item)]));

/** Returns the item with its value from a draft. Without such a value, returns the item unchanged. */
export function restoreDraftValue(item: FormItem, draftValue: FormDraft[string]): FormItem {
  if (!draftValue) return item;
  if (typeof draftValue === 'string') return { ...item, value: draftValue } as FormItem;
  if (item.type === 'checkboxes') {
    const tickedIds = draftValue;
    // Keep the order in which the patient has ticked the options.
    const tickedOptions = tickedIds.flatMap((tickedId) => item.options.filter(({ id }) => id === tickedId));
    return { ...item, value: tickedOptions };
  }
  // Besides checkboxes, only the item with the stars has a list as its draft value.
  const selectedStars = draftValue;
  const ratings = (item as StarRatingItem).value ?? [];
  const restoredRatings = ratings.map((rating, index) => ({ ...rating, starRating: selectedStars[index] }));
  return { ...item, value: restoredRatings } as FormItem;
}
