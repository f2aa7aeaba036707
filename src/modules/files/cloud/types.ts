import type { RequestOptions } from '@/core/requests/send';
import type { TokenObject } from '@/core/tokenObject';

/** A patient record acts by its own credential. Without one, and for a booking request's token, the account does. */
export type FileAuth = Partial<TokenObject> | string | null | undefined;

export type FetchConfig = {
  /** False for a caller that keeps the files itself. */
  shouldDispatchToStore?: boolean;
  requestConfig?: RequestOptions;
  additionalLogging?: unknown;
};

/** A file on the phone. Other fields, such as those of its chat message, travel along. */
export type FilePayload = {
  uri?: string;
  name?: string;
  filename?: string;
  type?: string;
  mimetype?: string;
  /** The picker's own copy, on Android. */
  fileCopyUri?: string | null;
  [other: string]: unknown;
};

export type PreparedFile = FilePayload & { uri: string; initialName: string };

export type UploadConfig = {
  /** Further text fields, such as `message` or `idtype`. */
  extraFormData?: Record<string, string | undefined>;
  extraConfig?: RequestOptions;
  /** Of a video consultation's chat. */
  channelid?: string;
  orderid?: string;
};
