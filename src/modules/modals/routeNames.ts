import type { CaptchaParams } from './captcha/types';
import type { ConfirmationParams } from './confirmation/types';

declare global {
  interface RouteParams {
    Modal__Captcha: CaptchaParams;
    Modal__Confirmation: ConfirmationParams | undefined;
  }
}
