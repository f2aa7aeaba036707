import type { OpenRoute } from '@/core/navigation/returnTo';

/** The route params of "Flow__Accounts/ClaimTokens". */
export type ClaimParams = {
  /** The patient record to add to the account. */
  token?: string;
  /** The link that opens after the patient record was added to the account. */
  returnURL?: string;
  /** If false, "ClaimTokens" returns an error to the screen in `prevState` instead of showing it. */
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
