import type { OpenRoute } from '@/core/navigation/returnTo';

/**
 * The route params of "Modal__Captcha". The modal returns all fields of `params` to the screen that opened it, together
 * with the field `code`. If the patient leaves without a code, `code` is null and `action` is "captcha_cancel".
 */
export type CaptchaParams = {
  /** The route of the screen that opens the captcha. */
  prevRoute: OpenRoute<CaptchaResult>;
  params?: {
    /** The purpose of the code. A screen that needs codes for several purposes can check it in the result. */
    action?: string;
    /** The public key for the captcha service. By default, the key from the app's settings. */
    siteKey?: string;
    /** Returns the captcha's own token instead of a code, because the next request validates the token itself. */
    skipValidate?: boolean;
    [field: string]: unknown;
  };
};

/** The route params that the captcha sets on the screen that opened it. */
export type CaptchaResult = { action?: string; code?: string | null };

export const CAPTCHA_CANCEL = 'captcha_cancel';
