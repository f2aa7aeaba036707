import type { ModifierTable } from '@/core/modifiers/types';

import type { ExpectedModifiers } from '../../components/code/constants';

/** A modifier decides what "OTPScreen" does with the code. The keys are the values of the route param `type`. */
export const Modifiers: ModifierTable<Exclude<keyof typeof ExpectedModifiers, 'default'>> = {
  claim: () => require('./modifiers/claim').OTP__TokenClaim,
  login: () => require('./modifiers/login').OTP__Login,
  register: () => require('./modifiers/register').OTP__Register,
  updateRequest: () => require('./modifiers/updateRequest').OTP__UpdateRequest,
  HCMLogin: () => require('./modifiers/HCMLogin').OTP__HCMLogin,
  HCMClaim: () => require('./modifiers/HCMClaim').OTP__HCMClaim,
};
