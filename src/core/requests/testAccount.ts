import { settings } from '../config';

/**
 * Whether this is the mobile number with which testers sign in without a code. Only test back ends accept this number,
 * and most builds don't contain such a number.
 */
export const isTestAccount = (mobileNumber?: string) =>
  Boolean(mobileNumber) && mobileNumber === settings.testMobileNumber;
