import type { ReactNode } from 'react';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';

import type { ModalKeys } from './constants';

export type RecommendationKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type ParamsByKey = {
  'Doctor/Recommendation': {
    doctorData?: { id?: string | number; name?: string; avatar?: string; gender?: string | number | null };
  };
};

export type ShareData = { message?: string; url?: string };

export type RecommendationState = { title?: string; shareDataObj?: ShareData };

type CommonParams = RecommendationState & { surveyid?: string };

export type RecommendationParams = CommonParams & KeyedParams<RecommendationKey, ParamsByKey>;

/** The texts and actions of one of the recommendations in `ModalKeys`. */
export type RecommendationMembers = {
  /** Renders the heading if `title` is missing. */
  getTitle?: () => ReactNode;
  imageComponent?: () => ReactNode;
  /** Called instead of closing the modal, so this function must close the modal itself. */
  backHandler?: () => void;
};

export type RecommendationSettingsFactory<Key extends RecommendationKey> = Modifier<
  CommonParams & ParamsOf<Key, ParamsByKey>,
  RecommendationState,
  RecommendationMembers
>;
