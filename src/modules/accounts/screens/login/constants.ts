import { toObjectEnum } from '@/core/values';

import { LOGOUT_STATUS } from '../../constants';

/** The sign-in screen only shows the text for `expired`. */
export const LogoutStatusMessage = {
  [LOGOUT_STATUS.expired]: 'Your session has expired, please log in again.',
  [LOGOUT_STATUS.user]: 'You have logged out.',
};

export const AnalyticsID = toObjectEnum(['Login_MobileIn', 'Login_CountryFlagBtn', 'Login_ContinueBtn']);
