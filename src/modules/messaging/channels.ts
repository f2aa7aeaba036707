/** Threads that belong to no patient record. */
export const DefaultRawChannels = { serverChat: 'SERVER_CHAT', dudezeChat: 'DUDEZE_CHAT' } as const;

export const isRawChannel = (token?: string): boolean => Object.values<unknown>(DefaultRawChannels).includes(token);

const combined = (token = '') => `combinedChannel__${token}`;
const session = (token = '', channelid = '') => `sessionChannel__${token}_${channelid}`;

/** Under which id the messages, and the unread counts, of a conversation are kept. */
export const channelIDCreator = {
  combined,
  session,
  order: (token = '', orderid = '') => `orderChannel__${token}_${orderid}`,
  appointments: (requesttoken = '') => `appointmentChannel__${requesttoken}`,
  messageChannel: combined,
  sessionChannel: session,
  fileChannel: (token: string) => `fileChannel__${token}`,
};
