import type { ExpectedModifiers } from '../../components/code/constants';
import type { BaseModifier } from './modifiers/BaseModifier';
import { OTP__TokenClaim } from './modifiers/claim';
import { OTP__HCMClaim } from './modifiers/HCMClaim';
import { OTP__HCMLogin } from './modifiers/HCMLogin';
import { OTP__Login } from './modifiers/login';
import { OTP__Register } from './modifiers/register';
import { OTP__UpdateRequest } from './modifiers/updateRequest';

/** The flows that end in a code, one line each. */
export const Modifiers: Record<keyof typeof ExpectedModifiers, BaseModifier> = {
  // Opened for no flow, the screen has no code to wait for.
  default: () => ({ missing: 'OTPType is empty' }),
  claim: OTP__TokenClaim,
  login: OTP__Login,
  register: OTP__Register,
  updateRequest: OTP__UpdateRequest,
  HCMLogin: OTP__HCMLogin,
  HCMClaim: OTP__HCMClaim,
};
