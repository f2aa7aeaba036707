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
])('labels %s, on a Wednesday in May, as %s', (date, label) => {
  jest.useFakeTimers({ now: Date.parse('2024-05-08T02:00:00Z') });
  expect(messageDateFormatter(date)).toBe(label);
});

it('puts bills first, then unread, read, empty and archived conversations, each the newest first', () => {
  const on = (day: number) => `2024-05-0${day}T00:00:00Z`;
  const inbox = grabMessagesItems(
    ['empty', 'read', 'photo', 'unread', 'unfetched', 'SERVER_CHAT'].map((token) => ({ token })),
    {
      ...selectInboxSources(store.getState()),
      chatItems: {
        combinedChannel__empty: [],
        combinedChannel__read: [{ date: on(5) }],
        combinedChannel__photo: [{ msgtype: 'attachment', datecreated: on(6) }],
        combinedChannel__unread: [{ date: on(2) }],
        combinedChannel__SERVER_CHAT: [{ date: on(1) }],
      },
      unreadCount: { combinedChannel__unread: 3 },
      bills: ['unsettled', 'cleared'].map((status) => ({ id: status, token: status, status, billDate: on(1) })),
      orders: [
        { token: 'fulfilled', partnercode: 'didazedizu', status: 6, daterequested: on(9) },
        { token: 'lab', partnercode: 'vxhomeservicelabs', status: -8, daterequested: on(4) },
        { token: 'silent', partnercode: 'variro', status: 1, daterequested: on(9) },
      ],
      newRequests: [
        { token: 'asked', requestid: 'a', status: 'Pending', lastMessage: { date: on(3) } },
        { token: 'wordless', requestid: 'b', status: 'Pending' },
      ],
    },
  );
  const tokens = (view: 'ALL' | 'DOCTORS' | 'SERVICES') => inbox[view].map(({ token }) => token).join(' ');
  expect(tokens('ALL')).toBe('unsettled unread photo read lab asked SERVER_CHAT empty fulfilled');
  expect(tokens('DOCTORS')).toBe('unsettled unread photo read asked empty');
  expect(tokens('SERVICES')).toBe('lab fulfilled');
  expect(inbox.unreadCount).toBe(2);
});

it('gives an unclaimed record a card whose key is not that of its chat', () => {
  expect(createInboxItemsForUnclaimedTokens(['T'])).toEqual([
    { token: 'T', id: 'claim_card_T', inboxItemType: 'RECLAIM' },
  ]);
  expect(createInboxItemsForUnclaimedTokens()).toEqual([]);
});
