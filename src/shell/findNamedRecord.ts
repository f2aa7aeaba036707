import { persist, within } from '@/core/reading/persist';
import { tellError } from '@/core/snackbar/tell';
import type { TokenObject } from '@/core/tokenObject';
import { findRecord } from '@/modules/accounts/details';

/** In milliseconds. Who has pressed something doesn't wait for longer. */
const patience = 20_000;

/**
 * The account's entry for the patient record that a pressed link or notification names, if the account holds it. The
 * record may be newer than what the phone knows. Without an answer the patient is told, and it rejects.
 */
export async function findNamedRecord(token: string): Promise<TokenObject | undefined> {
  try {
    return await persist(() => findRecord(token), within(patience));
  } catch (failure) {
    tellError('This could not be opened. Please check your internet connection and try again.');
    throw failure;
  }
}
