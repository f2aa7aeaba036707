export const BABY_BOOK_REFERENCE_DATA_INDICES = { IMMUNIZATIONS: 'immunizationsReference' } as const;

export const BABYBOOK_SCREEN_VIEW_COUNT_TYPES = {
  DASHBOARD: 'dashboard',
  MILESTONE: 'milestone',
  CONSULTATION_SUMMARY: 'pastConsultations',
  VACCINE_HISTORY: 'vaccineHistory',
  GENERAL: 'general',
  HEALTH_UPDATE_DRAFT: 'healthUpdateDraft',
} as const;

/** A screen asks for feedback when its count in `screenViewCount` has this value. */
export const BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS = {
  DASHBOARD: 3,
  // The next two screens count how often they have asked for feedback, not how often they were opened.
  MILESTONE: 0,
  CONSULTATION_SUMMARY: 0,
  VACCINE_HISTORY: 2,
} as const;

export const BABYBOOK_PREVIEW_CHOICES = {
  VACCINE: 'preview_vaccine',
  GROWTH: 'preview_growth',
  MILESTONE: 'preview_milestones',
} as const;

export type PreviewChoice = (typeof BABYBOOK_PREVIEW_CHOICES)[keyof typeof BABYBOOK_PREVIEW_CHOICES];

/** The key for a questionnaire in the `HealthUpdate` slice while its response id is unknown. */
export const DEFAULT_RESPONSE_ID = 'DEFAULT_RESPONSE_ID';

export const HealthUpdateStatuses = {
  inProgress: 'inprogress',
  completed: 'completed',
  expired: 'expired',
  default: 'default',
  created: 'created',
  draft: 'draft',
} as const;

export const apiDayFormat = 'MM-DD-YYYY';
