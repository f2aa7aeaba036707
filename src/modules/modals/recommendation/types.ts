import type { ReactNode } from 'react';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';

import type { ModalKeys } from './constants';

export type RecommendationKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type OwnParams = {
  'Doctor/Recommendation': {
    doctorData?: { id?: string | number; name?: string; avatar?: string; gender?: string | number | null };
  };
};

export type ShareData = { message?: string; url?: string };

export type RecommendationState = { title?: string; shareDataObj?: ShareData };

type CommonParams = RecommendationState & { surveyid?: string };

/** The parameters of "Modal__RecommendationModal". */
export type RecommendationParams = CommonParams & KeyedParams<RecommendationKey, OwnParams>;

export type RecommendationMembers = {
  /** Drawn where the state has no title. */
  getTitle?: () => ReactNode;
  /** Stands on the card's upper edge. */
  imageComponent?: () => ReactNode;
  backHandler?: () => void;
};

export type RecommendationModifier<Key extends RecommendationKey> = Modifier<
  CommonParams & ParamsOf<Key, OwnParams>,
  RecommendationState,
  RecommendationMembers
>;
