import type { OpenRoute } from '@/core/navigation/returnTo';

/**
 * The parameters of "Modal__Captcha". The asking screen gets every field of `params` back among its own parameters,
 * with `code`; or with `code: null` and `action: "captcha_cancel"` when there is none.
 */
export type CaptchaParams = {
  /** The asking screen's own route. */
  prevRoute: OpenRoute<CaptchaResult>;
  params?: {
    /** What the code is for; the asking screen knows it again by this. */
    action?: string;
    siteKey?: string;
    /** Gives the challenge's own answer, which the server then checks itself. */
    skipValidate?: boolean;
    [field: string]: unknown;
  };
};

/** What comes to the asking screen. */
export type CaptchaResult = { action?: string; code?: string | null };

export const CAPTCHA_CANCEL = 'captcha_cancel';
