import type { TokenObject } from '@/core/tokenObject';

import type { accountRequestType } from './constants';

/** The account as the back end describes it, and what the app derives from it. */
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
  /** Insurer memberships: member ids by partner code. */
  partnerhmo: Record<string, string[]>;
  /** Doctors with whom this account may not book. */
  blockbooking?: string[];
  tokens: TokenObject[];
  validTokenObjects: TokenObject[];
  validTokenObjectsByToken: Record<string, TokenObject>;
};

/** What the replies to requests for a code have told of it. */
export type CodeRequest = {
  result?: number;
  verifytoken?: string;
  mobileverifytoken?: string;
  emailverifytoken?: string;
  claimverifytoken?: string;
  /** Where the code went, masked. */
  partialnum?: string;
  partialemail?: string;
  lastUpdated?: string;
};

/** A health-card member's pending code. */
export type MemberCodeRequest = CodeRequest & { partnercode?: string; memberid?: string };

export type SearchBotDetails = { firstname?: string; lastname?: string; gender?: number; birthdate?: string };

export type AccountState = {
  /** By what they are for, and then by the number, address or patient record whose owner gets them. */
  codes: Record<keyof typeof accountRequestType, Record<string, CodeRequest>>;
  tokenForRegister: string;
  details: AccountDetails;
  HCMLogin: MemberCodeRequest;
  HCMClaim: MemberCodeRequest;
  /** Patient records that were noted for the account and that its details don't hold yet. */
  tokens: string[];
  accessToken: string;
  tokenExpiry: number;
  logoutStatus: string;
  firstInstall: boolean;
  accountId: string;
  searchBotDetails: SearchBotDetails;
};
