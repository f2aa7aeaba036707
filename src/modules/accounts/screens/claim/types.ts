import type { OpenRoute } from '@/core/navigation/returnTo';

/** The route params of "Flow__Accounts/ClaimTokens". */
export type ClaimParams = {
  /** The patient record to claim (to add to the account). */
  token?: string;
  /** The link that opens after the patient has claimed the record. */
  returnURL?: string;
  /**
   * Whether "ClaimTokens" itself shows why the record can't be claimed. If false, "ClaimTokens" returns a `ClaimResult`
   * to the screen in `prevState` instead.
   */
  showScreen?: boolean;
  /** Whether a signed-out patient should sign in first. By default, the patient should register. */
  bypassRegister?: boolean;
  prevState?: OpenRoute<ClaimResult>;
};

/** Why patient records can't be claimed, by token. */
export type ClaimResult = {
  viewType: 'claimTokens';
  responseResult: Record<string, number>;
  tokenErrorMessage: Record<string, string>;
};
