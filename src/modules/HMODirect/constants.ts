/** What the phone keeps outside the store, by name. */
export const HMODirectStorageKeys = {
  /** The insurer through whose health card somebody is signed in. */
  hmoLogin: 'HMODirect_LOGIN',
} as const;
