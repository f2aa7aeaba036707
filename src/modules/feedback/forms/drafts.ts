import type { CheckboxesListItem } from '@/modules/forms/items/checkboxes';
import type { FormItem, FormItems } from '@/modules/forms/types';

import type { FormDraft, Rating } from '../types';
import type { StarRatingItem } from './rating/RenderItem__StarRating';

export const starRatingId = 'starRating';

export const getRatings = (items: { [starRatingId]?: StarRatingItem }) => items[starRatingId]?.value ?? [];

export const getStars = (ratings: readonly Rating[]) => ratings.map(({ starRating }) => starRating ?? null);

function getDraftValue(item: FormItem): FormDraft[string] {
  if (item.type === 'checkboxes') {
    const tickedOptions = item.value ?? [];
    return tickedOptions.map(({ id }) => id);
  }
  if (item.id === starRatingId) {
    // This item can contain several questions, and each question has its own rating.
    const ratings = (item as StarRatingItem).value ?? [];
    return getStars(ratings);
  }
  return typeof item.value === 'string' ? item.value : undefined;
}

/** Returns only the values of the items, because the form creates the items again when it opens. */
export const createDraft = (items: FormItems): FormDraft =>
  Object.fromEntries(Object.values(items).map((item) => [item.id, getDraftValue(item)]));

function restoreTickedOptions(item: CheckboxesListItem, tickedIds: unknown[]): FormItem {
  // Keep the order in which the patient has ticked the options.
  const tickedOptions = tickedIds.map((tickedId) => item.options.find(({ id }) => id === tickedId));
  return { ...item, value: tickedOptions.filter((option) => option !== undefined) };
}

function restoreStars(item: StarRatingItem, starsOfRatings: unknown[]): FormItem {
  const ratings = item.value ?? [];
  const restoredRatings = ratings.map((rating, index) => ({ ...rating, starRating: starsOfRatings[index] }));
  return { ...item, value: restoredRatings } as FormItem;
}

export function restoreDraftValue(item: FormItem, draftValue: FormDraft[string]): FormItem {
  if (!draftValue) return item;
  if (typeof draftValue === 'string') return { ...item, value: draftValue } as FormItem;
  // Only checkboxes and star ratings have a list as their draft value.
  if (item.type === 'checkboxes') return restoreTickedOptions(item, draftValue);
  return restoreStars(item as StarRatingItem, draftValue);
}
