import type { ReactNode } from 'react';

import type { Modifier } from '@/core/modifiers/types';
import type { FormScreenParams } from '@/modules/forms/routeNames';

import type { StarRatingParams } from '../routeNames';
import type { Rating } from '../types';

export type StarState = { title: string; subtitle?: ReactNode; ratings: Rating[] };

export type StarMembers = {
  /** The form that takes over once every row has its stars. */
  formFor: (ratings: Rating[]) => FormScreenParams;
};

export type StarModifier = Modifier<StarRatingParams, StarState, StarMembers>;
