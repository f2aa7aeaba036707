export const HMODirectStorageKeys = {
  /** The partner code of the insurer whose health card the patient has signed in with. */
  hmoLogin: 'HMODirect_LOGIN',
} as const;

/** The partner codes of the insurers that have a queue. Members wait in the queue for a doctor's call. */
export const KnownHMOPartners = { zirarira: 'zirarira' } as const;

/** The `usertag`s of the doctors who take patients from each insurer's queue, by partner code. */
export const KnownHMOPartnerUsertagMatch: Record<string, readonly string[]> = {
  zirarira: ['zirarira-cardiology', 'zirarira-test'],
};

/** Each insurer's id in the doctor directory, by partner code. */
export const KnownHMOPartnerHMOID = { zirarira: 78 } as const;

/**
 * In demo mode, request tokens and member ids begin with this text. The screens look the same, but nothing is booked.
 */
export const demoPrefix = 'demo_';
