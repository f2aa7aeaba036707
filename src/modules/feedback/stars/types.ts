import type { ReactNode } from 'react';

import type { Modifier } from '@/core/modifiers/types';
import type { FormScreenParams } from '@/modules/forms/routeNames';

import type { StarRatingParams } from '../routeNames';
import type { Rating } from '../types';

export type StarRatingState = { title: string; subtitle?: ReactNode; ratings: Rating[] };

export type StarRatingMembers = {
  /** Creates the route params of the form that opens when the patient has given all ratings. */
  createFormParams: (ratings: Rating[]) => FormScreenParams;
};

/** A function that returns the texts and actions for one use of `StarRatingModal`. */
export type StarRatingSettingsFactory = Modifier<StarRatingParams, StarRatingState, StarRatingMembers>;
