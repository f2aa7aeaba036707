import { store } from '@/core/store/store';

import { grabMessagesItems, selectInboxSources } from './grabMessagesItems';
import { messageDateFormatter } from './messageDateFormatter';
import { createInboxItemsForUnclaimedTokens } from './unclaimedTokens';

afterEach(() => void jest.useRealTimers());

it.each([
  ['2024-05-07T23:30:00Z', '07:30 am'],
  ['2024-05-06T02:00:00Z', 'Mon'],
  ['2024-05-04T15:00:00Z', 'May 4'],
  ['2023-12-30T02:00:00Z', '12/30/23'],
])('formats the message date %s as %s on Wednesday, May 8', (date, text) => {
  jest.useFakeTimers({ now: Date.parse('2024-05-08T02:00:00Z') });
  expect(messageDateFormatter(date)).toBe(text);
});

it('shows bills first, then unread, read, empty and archived chats, each group sorted by date', () => {
  const getDate = (day: number) => `2024-05-0${day}T00:00:00Z`;
  const inbox = grabMessagesItems(
    ['empty', 'read', 'photo', 'unread', 'unfetched', 'SERVER_CHAT'].map((token) => ({ token })),
    {
      ...selectInboxSources(store.getState()),
      chatItems: {
        combinedChannel__empty: [],
        combinedChannel__read: [{ date: getDate(5) }],
        combinedChannel__photo: [{ msgtype: 'attachment', datecreated: getDate(6) }],
        combinedChannel__unread: [{ date: getDate(2) }],
        combinedChannel__SERVER_CHAT: [{ date: getDate(1) }],
      },
      unreadCount: { combinedChannel__unread: 3 },
      bills: ['unsettled', 'cleared'].map((status) => ({ id: status, token: status, status, billDate: getDate(1) })),
      orders: [
        { token: 'fulfilled', partnercode: 'didazedizu', status: 6, daterequested: getDate(9) },
        { token: 'lab', partnercode: 'vxhomeservicelabs', status: -8, daterequested: getDate(4) },
        { token: 'orderWithoutChat', partnercode: 'variro', status: 1, daterequested: getDate(9) },
      ],
      newRequests: [
        { token: 'request', requestid: 'a', status: 'Pending', lastMessage: { date: getDate(3) } },
        { token: 'requestWithoutMessage', requestid: 'b', status: 'Pending' },
      ],
    },
  );
  const getTokens = (view: 'ALL' | 'DOCTORS' | 'SERVICES') => inbox[view].map(({ token }) => token).join(' ');
  expect(getTokens('ALL')).toBe('unsettled unread photo read lab request SERVER_CHAT empty fulfilled');
  expect(getTokens('DOCTORS')).toBe('unsettled unread photo read request empty');
  expect(getTokens('SERVICES')).toBe('lab fulfilled');
  expect(inbox.unreadCount).toBe(2);
});

it('creates cards for unclaimed records, with other ids than their chats', () => {
  expect(createInboxItemsForUnclaimedTokens(['T'])).toEqual([
    { token: 'T', id: 'claim_card_T', inboxItemType: 'RECLAIM' },
  ]);
  expect(createInboxItemsForUnclaimedTokens()).toEqual([]);
});
