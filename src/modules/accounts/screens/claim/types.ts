import type { OpenRoute } from '@/core/navigation/returnTo';

/** The parameters of "Flow__Accounts/ClaimTokens". */
export type ClaimParams = {
  /** The patient record to claim. */
  token?: string;
  /** A link that is followed once the record is claimed. */
  returnURL?: string;
  /** False where the screen in `prevState` tells itself why the record can't be claimed; it gets a `ClaimAnswer`. */
  showScreen?: boolean;
  /** Somebody who is signed out is led to the sign-in, not to a registration. */
  bypassRegister?: boolean;
  prevState?: OpenRoute<ClaimAnswer>;
};

/** Why records can't be claimed, by token. */
export type ClaimAnswer = {
  viewType: 'claimTokens';
  responseResult: Record<string, number>;
  tokenErrorMessage: Record<string, string>;
};
