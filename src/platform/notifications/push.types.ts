/** The fields of a push message. Some senders nest them in another object `data`, which `parseNotification` handles. */
export type PushData = Record<string, string>;

export type PushMessage = {
  /** While the app is in the background, the phone itself shows messages with this field. */
  notification?: { title?: string; body?: string };
  data?: PushData;
};
