/** @unused */
export const ScreenName = 'Modal__RecommendationModal';

/** Whom a happy patient is asked to recommend; passed as `__modifierKey`. */
export const ModalKeys = {
  DoctorRecommendation: 'Doctor/Recommendation',
  VXRecommendation: 'VX/Recommendation',
} as const;

export const LOGCRASH_TAGS = { ERROR: 'ExternalAppLink/Error' };
