/**
 * The fields of a push message. All values are strings, but some senders put the actual fields into an object `data`.
 */
export type PushData = Record<string, string>;

export type PushMessage = {
  /** While the app is in the background, the phone shows a message with this field automatically. */
  notification?: { title?: string; body?: string };
  data?: PushData;
};
