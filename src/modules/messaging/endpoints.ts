import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  sessionMessage: (channelid: string) => path`/messages/session/${channelid}`,
  chatsend: '/messages/send',
  combinedMessages: '/messages/combined',
  orderMessages: (orderid: string) => path`/messages/ordermessages/${orderid}`,
  specificAppointmentMessages: (requestToken: string) => path`/messages/appointments/${requestToken}`,
  specificAppointmentMessages__send: (requestToken: string) => path`/messages/appointments/${requestToken}/send`,
};
