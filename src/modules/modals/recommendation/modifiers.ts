/*
 * Loads the settings of a recommendation with `require` when its function is called, not when this
 * table is imported.
 */
import type { ModifierTable } from '@/core/modifiers/types';

import { ModalKeys } from './constants';
import type { RecommendationKey } from './types';

export const Modifiers: ModifierTable<RecommendationKey> = {
  [ModalKeys.DoctorRecommendation]: () =>
    require('@/modules/feedback/modifiers/DoctorRecommendation').DoctorRecommendation,
  [ModalKeys.VXRecommendation]: () => require('@/modules/feedback/modifiers/VXRecommendation').VXRecommendation,
};
