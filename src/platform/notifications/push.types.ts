/** What a message carries for the app. A value is always a text, but for `data`, which some senders nest once more. */
export type PushData = Record<string, string>;

export type PushMessage = {
  /** The system shows such a message by itself while the app is not in front. */
  notification?: { title?: string; body?: string };
  data?: PushData;
};
