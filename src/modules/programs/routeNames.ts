/*
 * Adds the parameters of this module's screens and forms to the global `RouteParams` and
 * `FormParams`, so that navigation calls anywhere can be type-checked.
 */
import type { CaptchaResult } from '@/modules/modals/captcha/types';
import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';

import type { SignUp } from './types';

/**
 * `as const` keeps the literal types, without which the computed keys in `RouteParams` wouldn't
 * compile.
 */
export const ScreenNames = {
  DudezeProgramDetails: 'Screen__DudezeProgramDetails',
  FinishedSigningUp: 'Dudeze_FinishedSigningUp',
} as const;

declare global {
  interface RouteParams {
    [ScreenNames.DudezeProgramDetails]: { coupon?: ProgrammeCoupon } | undefined;
    [ScreenNames.FinishedSigningUp]: { payload?: SignUp } | undefined;
  }

  interface FormParams {
    HelpCenter: object;
    Quorvela: { preregister?: boolean; registrationcode?: string };
    VavadaRazirAvazi: { coupon?: ProgrammeCoupon } & CaptchaResult;
  }
}
