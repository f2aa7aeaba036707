import { settings } from '@/core/config';
import { toObjectEnum } from '@/core/values';

/** The name of the account service in crash reports. */
export const NAME = 'AccountService';

/** The names of the account service's operations in crash reports. */
export const LOGCRASH_TAGS = toObjectEnum([
  'Register',
  'Login',
  'Claim',
  'ClaimCheck',
  'AccountResendTypeRequest',
  'AccountVerifyAccess',
  'AccountClaimVerify',
  'AccountUpdateTypeVerify',
  'AccountUpdateRequest',
  'AccountUpdateTypeRequest',
  'FetchAccountDetails',
  'AccountRemovePatientToken',
  'AccountFCMRegister',
  'AccountDelete',
]);

/** The name under which `sendOnce` remembers the account's deletion if the response was lost. */
export const ACCOUNT_DELETION = 'deletion';

/** Why the account was signed out. */
export const LOGOUT_STATUS = { default: '', expired: 'expired', user: 'user' } as const;

/** What the patient can do with a one-time code. */
export const accountRequestType = toObjectEnum(['claim', 'login', 'register', 'updateRequest']);

/** The contact details to which the back end can send codes. */
export const tokenTypes = toObjectEnum(['mobile', 'email']);

export type ContactType = keyof typeof tokenTypes;

const COMMON_SUCCESS_FAILED = { SUCCESS: 1, FAILED: 0 } as const;

export const RESULT_ACCOUNT_LOGIN = {
  SUCCESS: 1,
  FAILED: 0,
  PENDING_MOBILE_VERIF: 2,
  RECENTLY_SENT: -1,
  TEST_ACCOUNT: 5,
  ERROR: -9,
} as const;

/** The results of a sign-in request after which the patient can enter a code. */
export const GoodLoginResponses: readonly (number | undefined)[] = [
  RESULT_ACCOUNT_LOGIN.SUCCESS,
  RESULT_ACCOUNT_LOGIN.PENDING_MOBILE_VERIF,
  RESULT_ACCOUNT_LOGIN.RECENTLY_SENT,
];

export const RESULT_ACCOUNT_REGISTER = {
  SUCCESS_ALIGNED: 1,
  SUCCESS_NOCLAIM: 2,
  SUCCESS_VERIF_REQUIRED: 3,
  TAKEN: -1,
  PASSWORD_WEAK: -3,
  ERROR: -9,
} as const;

export const TAKEN_CONTACT = 'Email or phone number already exists';

/** The results of a registration request after which the patient can enter a code. */
export const GoodRegisterResponses: readonly (number | undefined)[] = [
  RESULT_ACCOUNT_REGISTER.SUCCESS_ALIGNED,
  RESULT_ACCOUNT_REGISTER.SUCCESS_NOCLAIM,
  RESULT_ACCOUNT_REGISTER.SUCCESS_VERIF_REQUIRED,
];

export const RESULT_RESEND = { SUCCESS: 1, FAILED: 0, RECENTLY_SENT: -1 } as const;
export const RESULT_LOGIN_RESEND = { ...RESULT_RESEND, PENDING_MOBILE_VERIF: 2 } as const;
export const RESULT_VERIFY = { SUCCESS: 1, FAILED: 0, EXPIRED: -1 } as const;

export const RESULT_CLAIM_COMMON = {
  SUCCESS: 1,
  FAILED: 0,
  PENDING_VERIF: 2,
  TOKEN_CLAIMED: 3,
  TOKEN_UNCLAIMED: -4,
  INVALID_LOGIN: -5,
  INVALID_TOKEN: -6,
  NO_CONTACTDETAILS: -7,
  NO_TOKENS: -9,
} as const;

/** @alias */
export const RESULT_CLAIM_REQUEST = RESULT_CLAIM_COMMON;
/** @alias */
export const RESULT_CLAIM_RESEND = RESULT_CLAIM_COMMON;
export const RESULT_CLAIM_VERIFY = { SUCCESS: 1, FAILED: 0, EXPIRED: -1, INVALID_TOKEN: -2 } as const;
export const RESULT_UPDATE = COMMON_SUCCESS_FAILED;
export const RESULT_UPDATE_REQUEST = { SUCCESS: 1, FAILED: 0, ALREADY_EXISTS: -1 } as const;

export const RESULT_UPDATE_VERIFY = {
  SUCCESS: 1,
  FAILED: 0,
  EXPIRED: -1,
  TAKEN: -2,
  INVALID_VERIF_TOKEN: -5,
} as const;

export const RESULT_REMOVE_TOKEN = { SUCCESS: 1, FAILED: 0, DOES_NOT_EXIST: -1 } as const;

/** The web pages that the patient accepts when registering, booking or ordering. */
export const CONSENT_LINKS = {
  VX__Terms: `${settings.publicSiteURL}terms-of-use`,
  VX__Privacy: `${settings.publicSiteURL}privacy`,
};

/** The web pages that the "Account" tab links to. */
export const LINKS = {
  privacy: { title: 'Privacy Policy', url: CONSENT_LINKS.VX__Privacy },
  refund: { title: 'Refund Request', url: `${settings.publicSiteURL}refund-request` },
};
