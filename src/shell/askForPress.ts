import { retryWithTimeout } from '@/core/reading/retry';
import { GetAccessToken } from '@/core/requests/account';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import type { TokenObject } from '@/core/tokenObject';
import { findRecord } from '@/modules/accounts/details';

import { watchPresses } from './presses';

/** In milliseconds. Who has pressed something doesn't wait for longer. */
const patience = 20_000;

/**
 * What a pressed link or notification has to know before it opens. Without an answer it rejects, and the patient is told
 * unless something else was pressed since.
 */
export async function askForPress<Value>(read: () => Promise<Value>): Promise<Value> {
  const isLast = watchPresses();
  try {
    return await retryWithTimeout(read, patience);
  } catch (failure) {
    // What was refused, such as a link that is over, would be refused again.
    const advice = isOutage(failure) ? ' Please check your internet connection and try again.' : '';
    if (isLast()) showError(`This could not be opened.${advice}`);
    throw failure;
  }
}

/**
 * The account's entry for a patient record, if it holds that. The record may be newer than what the phone knows. While
 * nobody is signed in there is none, and whoever signs in next isn't asked for it.
 */
export const findNamedRecord = async (token: string): Promise<TokenObject | undefined> =>
  GetAccessToken() ? askForPress(() => findRecord(token)) : undefined;
