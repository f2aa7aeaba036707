/** The types of surveys. The values are the back end's names for these types. */
export const feedbackTypes = {
  virtual_consult: 'vc',
  inperson_consult: 'pc',
  medicine_order: 'medicine',
  variro_order: 'variro',
  homeservice_order: 'homeservice',
} as const;

export const surveyStatusCodes = { pending: 0, answered: 1, expired: 2 } as const;

export const LOGCRASH_TAGS = { GET_SURVEY_DATA: 'GET_SURVEY_DATA', POST_SURVEY_DATA: 'POST_SURVEY_DATA' } as const;

/**
 * The keys of the modifiers for `StarRatingModal`. A modifier contains the texts and actions for one use of the modal.
 */
export const ModalKeys = {
  PharmacyOrder: 'PharmacyOrderRating',
  OnlineConsultation: 'OnlineConsultationRating',
  LabTesting: 'LabTestRating',
  InPersonConsultation: 'InPersonConsultRating',
  HomeServiceRating: 'HomeServiceRating',
} as const;

export type RatingKey = (typeof ModalKeys)[keyof typeof ModalKeys];

/** For each type of survey, the key of the texts and actions that `StarRatingModal` uses. */
export const feedbackPromptKeys = {
  vc: ModalKeys.OnlineConsultation,
  pc: ModalKeys.InPersonConsultation,
  medicine: ModalKeys.PharmacyOrder,
  variro: ModalKeys.LabTesting,
  homeservice: ModalKeys.HomeServiceRating,
} as const;

/** The names of the pharmacies, by partner code. */
export const medicinePartnerStrings: Partial<Record<string, string>> = {
  didazedizu: 'Tessaline Pharmacy',
  didazedizu2: 'Tessaline Pharmacy',
  devudor: 'Devudor',
  medex_live: 'MedExpress',
  medex: 'MedExpress',
  ssd: 'South Star Drug',
};
