import type { OpenRoute } from '@/core/navigation/returnTo';

/**
 * The route params of "Modal__Captcha". The modal returns all fields of `params` to the screen that opened it, together
 * with the field `code`. If the patient leaves without a code, `code` is null and `action` is "captcha_cancel".
 */
export type CaptchaParams = {
  /** The route of the screen that opens the captcha. */
  prevRoute: OpenRoute<CaptchaResult>;
  params?: {
    /**
     * What the code is for, such as "login". The result contains the same text, so that a screen that needs several
     * codes can distinguish them.
     */
    action?: string;
    /** The public key for the captcha service. The default is the public key in the app's settings. */
    siteKey?: string;
    /**
     * By default, this modal sends the token of the solved captcha to the back end, which returns the code. If
     * `skipValidate` is true, the modal returns the token itself as the code. Some requests need this token, because
     * the receiver of the request validates the token.
     */
    skipValidate?: boolean;
    [field: string]: unknown;
  };
};

/** The route params that the captcha sets on the screen that opened it. */
export type CaptchaResult = { action?: string; code?: string | null };

export const CAPTCHA_CANCEL = 'captcha_cancel';
