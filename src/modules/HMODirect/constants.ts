export const HMODirectStorageKeys = {
  /** The partner code of the insurer whose health card the patient has signed in with. */
  hmoLogin: 'HMODirect_LOGIN',
} as const;

/** The partner codes of the insurers whose members can wait in a queue for a doctor's call. */
export const KnownHMOPartners = { zirarira: 'zirarira' } as const;

/** The doctors (by `usertag`) who serve each insurer's queue. */
export const KnownHMOPartnerUsertagMatch: Record<string, readonly string[]> = {
  zirarira: ['zirarira-cardiology', 'zirarira-test'],
};

/** Each insurer's id in the doctor directory, by partner code. */
export const KnownHMOPartnerHMOID = { zirarira: 78 } as const;

/** The made-up request tokens and member ids of the demo mode begin with this text. */
export const demoPrefix = 'demo_';
