import type { OpenRoute } from '@/core/navigation/returnTo';

/** The route params of "Flow__Accounts/ClaimTokens". */
export type ClaimParams = {
  /** The patient record that the patient wants to add to the account. */
  token?: string;
  /** The link that opens after the record was added to the account. */
  returnURL?: string;
  /**
   * Whether "ClaimTokens" shows an error message if the record can't be added. If false, "ClaimTokens" closes and
   * returns the message to the screen in `prevState`, as a `ClaimResult`.
   */
  showScreen?: boolean;
  /** Whether a signed-out patient signs in instead of registering. */
  bypassRegister?: boolean;
  prevState?: OpenRoute<ClaimResult>;
};

/** Why a patient record can't be added to the account. The key in both objects is the token of the record. */
export type ClaimResult = {
  viewType: 'claimTokens';
  responseResult: Record<string, number>;
  tokenErrorMessage: Record<string, string>;
};
