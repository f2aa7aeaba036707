import { rootReducer } from '@/core/store/rootReducer';
import { Files } from '@/modules/files/slice';
import { Delivery } from '@/modules/orders/deliverySlice';

import { channelIDCreator } from './channels';
import { type ChatItem, getMessageTime } from './chatItem';
import { Chat } from './chatSlice';
import { mergeMessage, mergeNewestPage, mergeOlderPage } from './mergeMessages';
import { Unread } from './unreadSlice';

/**
 * The clinic's message of that minute; "u" marks an own one that wasn't sent, "p" a sent one, and "l" one in a list that
 * doesn't repeat the phone's id.
 */
function message(name: string): ChatItem {
  const date = new Date(Date.UTC(2024, 4, 8, 0, Number.parseInt(name, 10))).toISOString();
  const isListed = name.endsWith('l');
  const known = { clientRefId: name.slice(0, -1), sent: name.endsWith('p') };
  const own = /[upl]/.test(name) && { from: 0, ...(!isListed && known) };
  return { id: name, msgtype: 'message', from: 1, date, ...own };
}
const list = (names: string) => names.split(' ').filter(Boolean).map(message);
const named = (items: ChatItem[]) => items.map(({ id }) => id).join(' ');

it.each([
  ['keeps what came meanwhile, what is unsent and what is older', '9 6u 5 4 3 2', '7 5 3', '9 7 6u 5 3 2'],
  ['knows an own message whose answer was lost', '6u 5', '6p 5', '6p 5'],
  ['knows it also without the phone’s id', '8u 6u 5', '7l 5', '8u 7l 5'],
  ['leaves no gap that older pages would never fill', '3 2u 1', '9 8', '9 8 2u'],
  ['leaves none below an own message whose answer was lost', '6u 3', '9 8 6p', '9 8 6p'],
  ['takes nothing away when it is empty', '2 1', '', '2 1'],
])('the newest page %s', (_, stored, page, joined) => {
  expect(named(mergeNewestPage(list(stored), list(page)))).toBe(joined);
});

it('changes nothing for a page that holds nothing new', () => {
  const stored = list('3 2 1');
  expect(mergeNewestPage(stored, list('3 2 1'))).toBe(stored);
});

it.each([
  ['5 4', '4 3 2', '5 4 3 2'],
  ['5 4', '3 2', '5 4 3 2'],
])('joins %s with the older page %s', (stored, page, joined) => {
  expect(named(mergeOlderPage(list(stored), list(page)))).toBe(joined);
});

it.each([
  ['7u 6u 5', '7p 6u 5'],
  ['8 7u 6u 5', '7p 8 6u 5'],
  ['8u 7u 5', '8u 7p 5'],
])('puts an own message that arrives in %s after all that did before, and leaves the others', (stored, then) => {
  expect(named(mergeMessage(list(stored), message('7p')))).toBe(then);
});

it('shows a photo once although a fetch brought it before its upload ended', () => {
  const own = { msgtype: 'attachment', id: 'a', clientRefId: 'a', uploadid: 'file:///a.jpg', sent: false };
  const fetched = { msgtype: 'attachment', id: 7, uploadid: 'b.jpg' };
  expect(mergeMessage([fetched, own], { ...own, ...fetched, sent: true })).toMatchObject([{ id: 7, sent: true }]);
});

it.each<[string, number | undefined, number | undefined, string, string?]>([
  ['while both wait', undefined, undefined, '1'],
  ['after both seemed lost', 7, 8, '1'],
  ['after the first had failed', 4, undefined, '2'],
  ['by its name', undefined, undefined, '2', '2u.jpg'],
])('knows which of two photos has arrived %s', (_, firstFailed, secondFailed, arrived, filename = '') => {
  const photo = (name: string, failed?: number) => ({
    ...message(name),
    msgtype: 'attachment',
    name: `${name}.jpg`,
    failedAt: failed && getMessageTime(message(`${failed}`)),
  });
  const own = [photo('2u', secondFailed), photo('1u', firstFailed)];
  const joined = mergeNewestPage(own, [{ ...photo('6'), from: 0, filename }]);
  expect(joined.find(({ sent }) => sent)?.clientRefId).toBe(arrived);
});

it.each<[string, ChatItem, ChatItem]>([
  ['in two consultations', { msgtype: 'file', sender: 'doctor', channelid: 'one' }, { channelid: 'two' }],
  ['by a clinic', { msgtype: 'attachment', from: 1, datecreated: '2024-05-08' }, { datecreated: '2024-05-09' }],
  ['by a pharmacist', { type: 'file', from: '0', orderid: 'A', id: 1 }, { id: 2 }],
])('shows a file each time that it is shared %s', (_, fields, again) => {
  const first = { ...fields, uploadid: 'a.pdf' };
  const second = { ...first, ...again };
  expect([first, second, second].reduce(mergeMessage, [])).toEqual([second, first]);
});

const fetch = (names: string) => Chat.updateChatItems({ A: list(names) });
const hear = (name: string, channel = 'A') => Chat.updateOrAddMessageItem(message(name), channel);
/** The list of orders of that day, whose only one has this newest message. */
const orders = (name: string, lastUpdated = '2024-05-08') => ({
  ...Delivery.updateOrdersAll({ data: [{ orderid: 'o', lastOrderMessage: message(name) }] }),
  lastUpdated,
});
const order = channelIDCreator.order('', 'o');
const files = (names: string) =>
  Files.addList({ type: 'session', data: { T: { all: [...names].map((uploadid) => ({ uploadid })) } } });

it.each([
  ['a first fetch as read', [fetch('2 1')], 0],
  ['what is newer than the marker, but nothing own', [fetch('2 1'), fetch('5 4p 3 2 1')], 2],
  ['by time when the marker is gone', [fetch('2 1'), fetch('3 1')], 1],
  ['only what was heard, in a chat that was never read', [hear('3'), fetch('3 2 1')], 1],
  ['no own message', [fetch('1'), hear('2u'), hear('2p')], 0],
  ['anew after a reading', [hear('1'), Unread.markAsRead({ A: 'message|1|1' }), hear('2')], 1],
  ['a seeded thread as unread', [Chat.updateChatItems({ A: list('1') }, undefined, false, true)], 1],
  ['what a pharmacist wrote meanwhile, once', [orders('1'), orders('2'), orders('2'), orders('3p')], 1],
  ['what was written about an order since its first list', [Delivery.updateOrdersAll({ data: [] }), orders('1')], 1],
  [
    'no old order that comes with a record',
    [fetch('1'), Delivery.updateOrdersAll({ data: [] }), orders('1', '2024-07-08')],
    0,
  ],
  [
    'nothing that was heard and read',
    [orders('1'), hear('2', order), Unread.markAsRead({ [order]: '' }, getMessageTime(message('2'))), orders('2')],
    0,
  ],
  ['files above the last one seen', [files('ba'), files('cba')], 1],
])('counts %s', (_, actions, count) => {
  const state = actions.reduce(rootReducer, rootReducer(undefined, { type: '' }));
  expect(Object.values(state.Unread.unreadCount)).toEqual([count]);
});
