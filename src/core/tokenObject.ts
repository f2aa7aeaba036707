/** A patient record (a patient's data at one doctor) of the account. `token` identifies the record. */
export type TokenObject = {
  token: string;
  verified?: boolean;
  /** Authorizes requests for this record. */
  accesstoken?: string | null;
};
