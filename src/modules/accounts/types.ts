import type { TokenObject } from '@/core/tokenObject';

import type { accountRequestType } from './constants';

export type AccountDetails = {
  firstname?: string;
  middlename?: string;
  lastname?: string;
  gender?: number;
  birthdate?: string;
  mobilenumber?: string;
  email?: string;
  address?: unknown;
  lastbookingdetails?: Record<string, { hmo?: string }>;
  /** The patient's member IDs at each insurer, by `partnercode`. */
  partnerhmo: Record<string, string[]>;
  /** The `usertag`s of the doctors whom this account can't book. Undefined until the details were fetched. */
  blockbooking?: string[];
  /** All patient records of the account. A patient record is a patient's data at one doctor. */
  tokens: TokenObject[];
  validTokenObjects: TokenObject[];
  validTokenObjectsByToken: Record<string, TokenObject>;
};

/** The data that the back end returns when a one-time code is requested. */
export type CodeRequest = {
  result?: number;
  verifytoken?: string;
  mobileverifytoken?: string;
  emailverifytoken?: string;
  claimverifytoken?: string;
  /** The mobile number that the code was sent to, partly hidden. */
  partialnum?: string;
  /** The email address that the code was sent to, partly hidden. */
  partialemail?: string;
  lastUpdated?: string;
};

/** Like `CodeRequest`, for a code that was sent to the holder of an insurer's health card. */
export type MemberCodeRequest = CodeRequest & { partnercode?: string; memberid?: string };

/** The patient's details with which the app fills the form of the health assistant. */
export type SearchBotDetails = { firstname?: string; lastname?: string; gender?: number; birthdate?: string };

export type AccountState = {
  /**
   * The data of each requested one-time code, by type and then by mobile number or email address. For `claim`, the
   * second key is the token of the patient record.
   */
  codes: Record<keyof typeof accountRequestType, Record<string, CodeRequest>>;
  /**
   * The token of the patient record whose link the patient has opened while signed out. A registration can add this
   * record to the new account.
   */
  tokenForRegister: string;
  details: AccountDetails;
  HCMLogin: MemberCodeRequest;
  HCMClaim: MemberCodeRequest;
  /** The tokens of patient records that were added on this phone and that `details` doesn't contain yet. */
  tokens: string[];
  accessToken: string;
  tokenExpiry: number;
  logoutStatus: string;
  firstInstall: boolean;
  accountId: string;
  searchBotDetails: SearchBotDetails;
};
