/*
 * Provides example params for opening the shared modals in tests, and describes the texts that two
 * of them may show while they keep the patient waiting. Each sample is a function, so every call
 * creates a new object that a test can change without affecting another.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

/**
 * The modals that are left out, such as `Modal__Confirmation`, accept undefined params.
 */
export const samples: RouteSamples = {
  Modal__Captcha: () => ({ prevRoute: { name: 'Tabbed' } }),
  Modal__LongTextForm: () => ({ __modifierKey: 'Suggestion' }),
  Modal__GenericInstructionModal: () => ({ __modifierKey: 'HealthCard/Instructions' }),
  Modal__GenericSimpleAlertModal: () => ({ __modifierKey: 'UnserviceableArea', type: 'pharmacy', subtitle: 'Basco' }),
  Modal__RecommendationModal: () => ({
    __modifierKey: 'Doctor/Recommendation',
    doctorData: { id: '1', name: 'Reyes' },
  }),
  Modal__Advertisement: () => ({ advertisementID: 'dudeze_1' }),
  Modal__WebView: () => ({ __modifierKey: 'WebViewModal/ProfileAnnouncement', usertag: 'reyes' }),
  Modal__TechnicalDifficulties: () => ({ retryType: 'PartnerData' }),
  'Flow__TermsAndConditions/TermsAndConditions': () => ({ dataType: 'saxendaWeighNow', showPrimary: true }),
};

/**
 * `/^Exit$/` matches only that exact text, while `/^skip/i` matches whatever starts with the word
 * in upper or lower case, such as "Skip in 5".
 */
export const resilienceCases: ResilienceCases = {
  Modal__ActivityIndicator: {
    whyLoading: 'The spinner stays until the code that opened the modal closes it. The patient can press "Exit".',
    allowedTexts: /^Exit$/,
    temporaryTexts: /^Exit$/,
  },
  Modal__Advertisement: { allowedTexts: /^skip/i, temporaryTexts: /^Skip in/ },
};
