/** What the phone keeps outside the store, by name. */
export const HMODirectStorageKeys = {
  /** The insurer through whose health card somebody is signed in. */
  hmoLogin: 'HMODirect_LOGIN',
} as const;

/** The insurers whose members see a doctor through a queue of the insurer's own. */
export const KnownHMOPartners = { zirarira: 'zirarira' } as const;

/** The doctors behind these queues, by insurer. */
export const KnownHMOPartnerUsertagMatch: Record<string, readonly string[]> = {
  zirarira: ['zirarira-cardiology', 'zirarira-test'],
};

/** Each insurer's id in the doctor directory. */
export const KnownHMOPartnerHMOID = { zirarira: 78 } as const;

/** Begins what stands for a request's token, and for a member's id, on the road that books nothing. */
export const demoPrefix = 'demo_';
