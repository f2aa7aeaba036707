export const HMODirectStorageKeys = {
  /** Stores the insurer's partner code after a sign-in with a health card. */
  hmoLogin: 'HMODirect_LOGIN',
} as const;

/** The partner codes of the insurers whose members can wait in a queue for a doctor's call. */
export const KnownHMOPartners = { zirarira: 'zirarira' } as const;

/** The ids (usertags) of each insurer's doctors, by partner code. */
export const KnownHMOPartnerUsertagMatch: Record<string, readonly string[]> = {
  zirarira: ['zirarira-cardiology', 'zirarira-test'],
};

/** Each insurer's id in the doctor directory, by partner code. */
export const KnownHMOPartnerHMOID = { zirarira: 78 } as const;

/** The made-up request tokens and member ids of the demo mode begin with this text. */
export const demoPrefix = 'demo_';
