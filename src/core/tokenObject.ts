/** One patient record of the account at one doctor's clinic, with the record's own credential. */
export type TokenObject = {
  token: string;
  verified?: boolean;
  accesstoken?: string | null;
};
