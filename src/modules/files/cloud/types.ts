import type { RequestOptions } from '@/core/requests/send';
import type { TokenObject } from '@/core/tokenObject';

/**
 * Decides which credential a network request uses:
 *
 * - For a patient record (a patient's data at one doctor), the credential of that record.
 * - For the token of an appointment request, or without a value, the credential of the account.
 */
export type FileAuth = Partial<TokenObject> | string | null | undefined;

export type FetchConfig = {
  /** False if the caller saves the files itself. */
  shouldDispatchToStore?: boolean;
  requestConfig?: RequestOptions;
  additionalLogging?: unknown;
};

/** A file on the phone. Can have further fields, for example those of the chat message that contains the file. */
export type FilePayload = {
  /** A picked file is a temporary copy, which may be missing after a restart. */
  uri?: string;
  name?: string;
  filename?: string;
  type?: string;
  mimetype?: string;
  /** On Android, the file picker copies the file and returns the URI of the copy. */
  fileCopyUri?: string | null;
  [otherField: string]: unknown;
};

export type PreparedFile = FilePayload & { uri: string; initialName: string };

export type UploadConfig = {
  extraFormData?: Record<string, string | undefined>;
  extraConfig?: RequestOptions;
  /** The chat channel of a video consultation. */
  channelid?: string;
  orderid?: string;
};
