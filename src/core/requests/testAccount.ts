import { settings } from '../config';

/**
 * Whether this is the mobile number with which testers sign in without a code. Only test back ends accept the number,
 * and most builds don't have one.
 */
export const isTestAccount = (mobileNumber?: string) =>
  Boolean(mobileNumber) && mobileNumber === settings.testMobileNumber;
