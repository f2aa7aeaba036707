/** A patient record of the account: the patient's record at one doctor. `token` identifies the record. */
export type TokenObject = {
  token: string;
  verified?: boolean;
  /** Authorizes requests for this record. */
  accesstoken?: string | null;
};
