/*
 * Declares the params of the shared modals and the terms screen in the global interface
 * `RouteParams`, so that code elsewhere can use them without an import. The keys are the same
 * names as in `modalRoutes`, and a renamed route has to change in both places.
 */
import type { AdvertisementParams } from './advertisement/useAdvertisement';
import type { CaptchaParams } from './captcha/types';
import type { ConfirmationParams } from './confirmation/types';
import type { GuideParams } from './instructions/types';
import type { LongTextParams } from './longText/types';
import type { NoInternetParams, TechnicalDifficultiesParams } from './notices/types';
import type { RecommendationParams } from './recommendation/types';
import type { AlertParams } from './simpleAlert/types';
import type { TermsParams } from './terms/types';
import type { WebViewParams } from './webView/types';

/**
 * The imports make this file a module, in which a plain interface would be local. `declare global`
 * merges these keys with other global declarations of `RouteParams`.
 */
declare global {
  interface RouteParams {
    Modal__Captcha: CaptchaParams;
    /**
     * `| undefined` means that the modal can do without params. Types without it, such as
     * `CaptchaParams`, demand an object.
     */
    Modal__Confirmation: ConfirmationParams | undefined;
    Modal__LongTextForm: LongTextParams | undefined;
    Modal__GenericInstructionModal: GuideParams;
    Modal__GenericSimpleAlertModal: AlertParams;
    /** `allowExitAfter` is the time in seconds until the patient can close the modal. 10 by default. */
    Modal__ActivityIndicator: { allowExitAfter?: number } | undefined;
    Modal__RecommendationModal: RecommendationParams;
    Modal__Advertisement: AdvertisementParams | undefined;
    Modal__WebView: WebViewParams | undefined;
    Modal__NoInternet: NoInternetParams | undefined;
    Modal__AppTrackingInfo: undefined;
    Modal__TechnicalDifficulties: TechnicalDifficultiesParams | undefined;
    'Flow__TermsAndConditions/TermsAndConditions': TermsParams;
  }
}
