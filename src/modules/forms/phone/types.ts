import type { TextFieldProps } from '@/components/inputs/TextField';

/** What an item asks of its mobile number, and what the last check read in it. */
export type PhoneNumberSettings = {
  /** The calling code without "+": "63". */
  code?: string;
  /** The country in two letters: "PH". */
  countryCode?: string;
  /** What the field shows. */
  number?: string;
  /** "+639171234567", or empty while the number isn't valid. */
  formattedNumber?: string;
  /** The only country whose numbers are taken. */
  strictCountryCode?: string;
  strictCode?: string;
  strictCodeErrorMessage?: string;
  /** No country can be chosen: Philippine numbers are asked for. */
  singleCode?: boolean;
  /** Whose numbers such a field takes besides, and besides those from where the account's own is: it was given one. */
  otherCountry?: string;
  allowTestAccount?: boolean;
  autoFocus?: boolean;
  textInputProps?: TextFieldProps;
};
