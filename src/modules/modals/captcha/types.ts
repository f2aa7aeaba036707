import type { OpenRoute } from '@/core/navigation/returnTo';

/**
 * The route params of "Modal__Captcha". The modal returns all fields of `params` to the screen that opened it, together
 * with the field `code`. If the patient leaves without a code, `code` is null and `action` is "captcha_cancel".
 */
export type CaptchaParams = {
  /** The route of the screen that opens the captcha. */
  prevRoute: OpenRoute<CaptchaResult>;
  params?: {
    /** The purpose of the captcha, such as "login". The result contains the same text. */
    action?: string;
    /** The public key for the captcha service. The default is the public key in the app's settings. */
    siteKey?: string;
    /**
     * Returns the token of the solved captcha without validating it. Only for requests whose receiver validates the
     * token. By default, the back end validates the token and responds with a code.
     */
    skipValidate?: boolean;
    [field: string]: unknown;
  };
};

/** The route params that the captcha sets on the screen that opened it. */
export type CaptchaResult = { action?: string; code?: string | null };

export const CAPTCHA_CANCEL = 'captcha_cancel';
