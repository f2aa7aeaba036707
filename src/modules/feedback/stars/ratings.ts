import { toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

import type { Rating } from '../types';

type Rows = readonly Rating[] | null | undefined;

export const RatingIDs = toObjectEnum(['consultexperience', 'callquality']);

const unrated = { numberOfStars: 5, starRating: null };

/** The one row of an order. */
export const defaultStarRating: Rating[] = [unrated];

/** The rows of a consultation. */
export function ratingsCreator(isOnline: boolean | undefined, doctorName = ''): Rating[] {
  const description = Language.get('txt687', { strings: [doctorName] });
  const consultation = { id: RatingIDs.consultexperience, description, ...unrated };
  const call = { id: RatingIDs.callquality, description: Language.get('txt688'), ...unrated };
  return isOnline ? [consultation, call] : [consultation];
}

export const withStars = (rows: readonly Rating[], starRating: number, index: number) =>
  rows.map((row, at) => (at === index ? { ...row, starRating } : row));

export const isAllRated = (rows: Rows) => !!rows?.every(({ starRating }) => starRating);
export const isFiveStars = (rows: Rows) => !!rows?.every(({ starRating }) => starRating === 5);
export const isFieldFiveStars = (rows: Rows, id: string) => rows?.find((row) => row.id === id)?.starRating === 5;
