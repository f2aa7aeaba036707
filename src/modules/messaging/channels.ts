/**
 * The tokens of the announcement chats, in which the app itself writes to the patient. Other chats with a token belong
 * to a patient's record at one doctor.
 */
export const DefaultRawChannels = { serverChat: 'SERVER_CHAT', dudezeChat: 'DUDEZE_CHAT' } as const;

const announcementChatTokens: unknown[] = Object.values(DefaultRawChannels);
export const isAnnouncementChat = (token?: string): boolean => announcementChatTokens.includes(token);

export const createClinicChannel = (token = '') => `combinedChannel__${token}`;
const createSessionChannel = (token = '', channelid = '') => `sessionChannel__${token}_${channelid}`;
export const orderChannelPrefix = 'orderChannel__';

/**
 * Creates the channel of a chat. The channel is the key under which the store keeps the chat's messages and its unread
 * count.
 */
export const channelIDCreator = {
  /** The chat with a doctor's clinic. */
  combined: createClinicChannel,
  messageChannel: createClinicChannel,
  /** The chat of one online consultation. */
  session: createSessionChannel,
  sessionChannel: createSessionChannel,
  order: (token = '', orderid = '') => `${orderChannelPrefix}${token}_${orderid}`,
  /** The chat about an appointment request of a new patient. */
  appointments: (requesttoken = '') => `appointmentChannel__${requesttoken}`,
  /** The key for the unread count of a clinic's files. */
  fileChannel: (token: string) => `fileChannel__${token}`,
};
