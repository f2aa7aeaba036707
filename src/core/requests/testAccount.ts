import { settings } from '../config';

/** Whether this is the one number that a test back end lets in without a code; most builds have none. */
export const isTestAccount = (mobilenumber?: string) =>
  Boolean(mobilenumber) && mobilenumber === settings.testMobileNumber;
