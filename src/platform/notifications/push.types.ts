/** The fields of a push message. Some senders nest them in another object `data`, which `parseNotification` handles. */
export type PushData = Record<string, string>;

export type PushMessage = {
  /** If a message has this field, the phone itself shows the message while the app is in the background. */
  notification?: { title?: string; body?: string };
  data?: PushData;
};
