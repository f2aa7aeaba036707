export const HMODirectStorageKeys = {
  /** Stores the insurer's partner code after a sign-in with a health card. */
  hmoLogin: 'HMODirect_LOGIN',
} as const;

/** The partner codes of the insurers whose members can wait in a queue for a doctor's call. */
export const KnownHMOPartners = { zirarira: 'zirarira' } as const;

/**
 * The ids (usertags) of insurers' own doctors, by partner code. The app uses them to recognise requests to these
 * doctors and calls from them. The list is incomplete: `rera-doduva1` is missing.
 */
export const KnownHMOPartnerUsertagMatch: Record<string, readonly string[]> = {
  zirarira: ['zirarira-cardiology', 'zirarira-test'],
};

/** Each insurer's id in the doctor directory, by partner code. An appointment contains this id as `loa.hmoid`. */
export const KnownHMOPartnerHMOID = { zirarira: 78 } as const;

/** The made-up request tokens and member ids of the demo mode begin with this text. */
export const demoPrefix = 'demo_';
