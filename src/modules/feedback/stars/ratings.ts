/*
 * Builds the unanswered star rows of a consultation survey, records a given rating without
 * changing the old list, and tells whether the ratings are complete or perfect.
 */
import { toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

import type { Rating } from '../types';

type Ratings = readonly Rating[] | null | undefined;

export const RatingIDs = toObjectEnum(['consultexperience', 'callquality']);

const emptyRating = { numberOfStars: 5, starRating: null };

/** The ratings for an order, before the patient has selected any stars. */
export const defaultStarRating: Rating[] = [emptyRating];

/**
 * An undefined `isOnline` gives the same single row as false, so the call question needs an
 * explicit true.
 */
export function ratingsCreator(isOnline: boolean | undefined, doctorName = ''): Rating[] {
  const consultationRating = {
    id: RatingIDs.consultexperience,
    description: Language.get('txt687', { strings: [doctorName] }),
    ...emptyRating,
  };
  const callRating = { id: RatingIDs.callquality, description: Language.get('txt688'), ...emptyRating };
  return isOnline ? [consultationRating, callRating] : [consultationRating];
}

/**
 * An index outside the list changes nothing, and the other rows keep their identity.
 */
export const updateStars = (
  ratings: readonly Rating[],
  { ratingIndex, stars }: { ratingIndex: number; stars: number },
) => ratings.map((rating, index) => (index === ratingIndex ? { ...rating, starRating: stars } : rating));

/**
 * A rating of null or 0 counts as missing. A missing list gives false, but an empty list gives
 * true.
 */
export const isAllRated = (ratings: Ratings) => !!ratings?.every(({ starRating }) => starRating);
export const isFiveStars = (ratings: Ratings) => !!ratings?.every(({ starRating }) => starRating === 5);
export const isFieldFiveStars = (ratings: Ratings, id: string) =>
  ratings?.find((rating) => rating.id === id)?.starRating === 5;
