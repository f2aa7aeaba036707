/** @unused */
export const ScreenName = 'Modal__RecommendationModal';

/** What the patient can recommend: a doctor, or Tessaline itself. Passed as the route param `__modifierKey`. */
export const ModalKeys = {
  DoctorRecommendation: 'Doctor/Recommendation',
  VXRecommendation: 'VX/Recommendation',
} as const;

export const LOGCRASH_TAGS = { ERROR: 'ExternalAppLink/Error' };
