/** Threads that belong to no patient record. */
export const DefaultRawChannels = { serverChat: 'SERVER_CHAT' } as const;

/** Under which id the messages, and the unread counts, of a patient record are kept. */
export const channelIDCreator = {
  messageChannel: (token: string) => `combinedChannel__${token}`,
  fileChannel: (token: string) => `fileChannel__${token}`,
};
