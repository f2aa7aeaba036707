/*
 * Registers the shared modals and the terms screen by name, each with a function that returns its
 * component. The `require` is inside `getComponent`, so importing this table doesn't load the
 * screens' modules. Each name must equal its key in `RouteParams`.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

/** The modals that all features share. */
export const modalRoutes: FeatureRoutes = {
  modals: [
    {
      name: 'Modal__Confirmation',
      // The property after `require` must match the module's export exactly, since a misspelt one
      // gives undefined instead of a component.
      getComponent: () => require('./confirmation/Modal__Confirmation').Modal__Confirmation,
    },
    { name: 'Modal__Captcha', getComponent: () => require('./captcha/Modal__Captcha').Modal__Captcha },
    { name: 'Modal__LongTextForm', getComponent: () => require('./longText/LongTextForm').LongTextForm },
    {
      name: 'Modal__GenericInstructionModal',
      // The route name has the singular "Instruction", but the file and the component have the
      // plural "Instructions".
      getComponent: () => require('./instructions/GenericInstructionsModal').GenericInstructionsModal,
    },
    {
      name: 'Modal__GenericSimpleAlertModal',
      getComponent: () => require('./simpleAlert/GenericSimpleAlertModal').GenericSimpleAlertModal,
    },
    {
      name: 'Modal__ActivityIndicator',
      getComponent: () => require('./activity/Modal__ActivityIndicator').Modal__ActivityIndicator,
    },
    {
      name: 'Modal__RecommendationModal',
      getComponent: () => require('./recommendation/RecommendationModal').RecommendationModal,
    },
    {
      name: 'Modal__Advertisement',
      getComponent: () => require('./advertisement/AdvertisementModal').AdvertisementModal,
    },
    { name: 'Modal__WebView', getComponent: () => require('./webView/WebViewModal').WebViewModal },
    { name: 'Modal__NoInternet', getComponent: () => require('./notices/NoInternetModal').NoInternetModal },
    { name: 'Modal__AppTrackingInfo', getComponent: () => require('./notices/AppTrackingInfo').AppTrackingInfo },
    {
      name: 'Modal__TechnicalDifficulties',
      getComponent: () => require('./notices/TechnicalDifficulties').TechnicalDifficulties,
    },
  ],
  signedIn: [
    {
      name: 'Flow__TermsAndConditions/TermsAndConditions',
      // This is the only route here outside the group `modals`. The slash is part of its name,
      // which has to be the same string in `RouteParams`, and isn't a path to a file.
      getComponent: () => require('./terms/TermsAndConditions').TermsAndConditions,
    },
  ],
};
