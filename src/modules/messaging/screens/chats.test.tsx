import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { getAppointmentRequests } from '@/modules/appointments/lists';

import { channelIDCreator } from '../channels';
import type { ChatItem } from '../chatItem';
import { useOlderPages } from '../kit/useChatFetching';
import { ScreenNames } from '../routeNames';
import { getCombinedMessagesBatched, getMessages } from '../service';
import { updateOrAddMessage } from '../updateOrAddMessage';

async function typeText(text: string) {
  const textField = await screen.findByLabelText('Message');
  fireEvent.change(textField, { target: { value: text } });
}

async function sendText(text: string) {
  await typeText(text);
  await press('Send');
}

/** Whether the bubble with this text is dimmed, because the message wasn't sent yet. */
function isDimmed(text: string): boolean {
  const bubble = screen.getByText(text, { ignore: 'textarea' }).closest('[data-testid=bubble]') as Element;
  return getComputedStyle(bubble).opacity === '0.5';
}

async function openChat(...messages: ChatItem[]) {
  const record = (await signIn()).records.daughters;
  const channel = channelIDCreator.combined(record.token);
  for (const message of messages) updateOrAddMessage({ from: 1, date: '2024-03-05T05:07:00Z', ...message }, channel);
  openRoute(ScreenNames.ChatScreen, { selectedToken: record.token });
  await screen.findByLabelText('Message');
  const getUnreadCount = () => store.getState().Unread.unreadCount[channel];
  return { record, token: record.token, getUnreadCount };
}

it('shows a text immediately, and keeps a rejected text dimmed after a refresh', async () => {
  const { record, token, getUnreadCount } = await openChat();
  await sendText('Good morning');
  expect(isDimmed('Good morning')).toBe(true);
  await waitFor(() => expect(isDimmed('Good morning')).toBe(false));

  await sandbox.addFault({ path: '/api/messages/send', status: 200, body: { result: -3 } });
  await sendText('Rejected');
  await screen.findByText('Not sent: Rejected');
  await act(() => getCombinedMessagesBatched([record]));
  expect([isDimmed('Rejected'), isDimmed('Good morning'), getUnreadCount()]).toEqual([true, false, 0]);
  expect(await sandbox.get(`/records/${token}/messages`)).toContainEqual(
    expect.objectContaining({ msg: 'Good morning' }),
  );
});

it('keeps the typed text when the patient leaves the chat', async () => {
  const { token } = await openChat();
  const reopenChat = async () => {
    act(() => navigationRef.goBack());
    await waitForRoute('Start');
    await goTo(ScreenNames.ChatScreen, { selectedToken: token });
    return screen.findByLabelText('Message');
  };
  await typeText('Is it dangerous');
  expect(await reopenChat()).toHaveValue('Is it dangerous');
  await press('Send');
  expect(await reopenChat()).toHaveValue('');
});

it('fetches all messages that are newer than an unsent text', async () => {
  const { token, accesstoken } = (await signIn()).records.own;
  const chat = { type: 'combined', token: { token, accesstoken, verified: true } } as const;
  const channel = channelIDCreator.combined(token);
  updateOrAddMessage({ id: 'unsent', from: 0, sent: false, date: '2020-03-05T05:07:00Z' }, channel);
  await sandbox.post(`/records/${token}/messages/history`, { count: 30 });
  await getMessages(chat);
  const { result } = renderHook(() => useOlderPages(chat));
  act(() => result.current.onEndReached());
  await waitFor(() => expect(store.getState().Chat.chatItems[channel]?.length).toBeGreaterThan(30));
});

it('no longer shows a text as not sent when a later fetch of the chat contains it', async () => {
  await sandbox.delete('/calls');
  await openChat();
  await waitFor(async () => expect(await sandbox.getRequests('/api/messages/combined')).toHaveLength(1));
  await sandbox.addFault({ path: '/api/messages/send', status: 'lost' });
  for (const status of [400, 500]) await sandbox.addFault({ path: '/api/messages/combined', status });
  await sendText('Is it dangerous?');
  await screen.findByText('Not sent: Is it dangerous?');
  await waitFor(() => expect(isDimmed('Is it dangerous?')).toBe(false));
  expect(screen.queryByText(/^Not sent/)).toBeNull();
});

it('counts new messages as unread while another screen covers the chat', async () => {
  const { token, getUnreadCount } = await openChat();
  await waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(token));
  await goTo('Modal__ChatOptions');
  await sandbox.post(`/records/${token}/messages`, { text: 'Are you there?' });
  await waitFor(() => expect(getUnreadCount()).toBe(1));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(getUnreadCount()).toBe(0));
  expect(screen.getAllByText('Are you there?')).toHaveLength(1);
});

const mediaPayload = { uri: 'data:application/pdf;base64,JVBERg==', name: 'scan.pdf', type: 'application/pdf' };
const attachFile = () =>
  act(() =>
    navigationRef.setParams({ ChatToolbar: { __selectorSource: 'Flow__Selectors/MediaChooser', mediaPayload } }),
  );

it('sends a file with a text of at most 255 characters', async () => {
  const { token } = await openChat();
  attachFile();
  await typeText('a'.repeat(256));
  screen.getByText('Maximum of 255 characters');
  expect(screen.getByRole('button', { name: 'Send' })).toHaveAttribute('aria-disabled', 'true');

  await sendText('My result');
  expect(screen.queryByText('remove')).toBeNull();
  expect(isDimmed('My result')).toBe(true);
  await waitFor(() => expect(isDimmed('My result')).toBe(false));
  const [newestMessage] = await sandbox.get<object[]>(`/records/${token}/messages`);
  expect(newestMessage).toMatchObject({ msgtype: 'attachment', filename: 'scan.pdf', msg: 'My result' });
});

it('returns a failed file and its text to the toolbar, but not if only the response was lost', async () => {
  const { record } = await openChat();
  await sandbox.addFault({ path: '/api/messages/attachment', method: 'POST', status: 500, times: 1 });
  attachFile();
  await sendText('Rejected');
  await waitFor(() => expect(screen.getByLabelText('Message')).toHaveValue('Rejected'));
  screen.getByText('remove');
  expect(isDimmed('Rejected')).toBe(true);

  await sandbox.addFault({ path: '/api/messages/attachment', method: 'POST', status: 'lost', times: 1 });
  await sandbox.addFault({ path: '/api/messages/combined', delay: 500, times: 2 });
  await sandbox.delete('/calls');
  await typeText('');
  attachFile();
  await sendText('Without response');
  await waitFor(async () => expect(await sandbox.getRequests('/api/messages/combined')).toHaveLength(1));
  await act(() => getCombinedMessagesBatched([record]));
  await waitFor(() => expect(isDimmed('Without response')).toBe(false));
  expect(screen.getByLabelText('Message')).toHaveValue('');
});

it('leaves the text of a failed file in the chat if another file is already attached', async () => {
  await openChat();
  await sandbox.addFault({ path: '/api/messages/attachment', method: 'POST', status: 500, times: 1 });
  attachFile();
  await sendText('My rash');
  attachFile();
  await typeText('My prescription');
  await screen.findByText('Not sent');
  expect(screen.getByLabelText('Message')).toHaveValue('My prescription');
});

it('keeps the order of texts that are being sent if the chat is fetched meanwhile', async () => {
  const { record } = await openChat();
  await sandbox.addFault({ path: '/api/messages/send', delay: 700, times: 3 });
  const texts = ['First', 'Second', 'Third'];
  for (const text of texts) await sendText(text);
  const getShownTexts = () => screen.getByRole('log').textContent?.match(/First|Second|Third/g);
  await waitFor(() => expect(isDimmed('First')).toBe(false), { timeout: 3000 });
  await act(() => getCombinedMessagesBatched([record]));
  expect(getShownTexts()).toEqual(texts);
  await waitFor(() => expect(isDimmed('Third')).toBe(false), { timeout: 5000 });
  expect(getShownTexts()).toEqual(texts);
});

it('sends a text after the file that was written before it', async () => {
  const { token } = await openChat();
  await sandbox.addFault({ path: '/api/messages/attachment', method: 'POST', delay: 1500 });
  attachFile();
  await sendText('These in the morning');
  await sendText('Not these any more');
  await waitFor(() => expect(isDimmed('Not these any more')).toBe(false), { timeout: 5000 });
  const messages = await sandbox.get<{ msg: string }[]>(`/records/${token}/messages`);
  expect(messages.slice(0, 2).map(({ msg }) => msg)).toEqual(['Not these any more', 'These in the morning']);
});

it('says that messages may be missing after a disconnect, until they are fetched', async () => {
  const { token } = await openChat();
  await waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(token));
  await sandbox.post('/socket/cut');
  await waitFor(() => expect(store.getState().Connection.hasInternet).toBe(false));
  await sandbox.post(`/records/${token}/messages`, { text: 'Please come at 9' });
  await sandbox.addFault({ path: '/api/messages/combined', status: 500 });
  await sandbox.delete('/socket/cut');
  await screen.findByText('New messages could not be loaded.');
  await screen.findByText('Please come at 9');
  expect(screen.queryByText(/could not be loaded/)).toBeNull();
});

const bill = { subtotal: 500, serviceCharge: 50 };
const unknownMessageText = /Unable to show this message/;

it.each([
  ['pxbill', JSON.stringify(bill), '₱550.00'],
  ['pxbill', { ...bill, rbgi: true }, '₱500.00'],
  ['pxbill', { serviceCharge: 50 }, '₱--'],
  ['apptinvite', { invitetoken: 'unknown' }, 'On-site Consultation'],
  ['message', 'Join at calls.tessaline.example/abc', 'Copy'],
  ['advertisement', 'News', 'Learn More'],
  ['apptinvite', '{', unknownMessageText],
  ['constructor', 'Hello', unknownMessageText],
])(
  'shows a message with the type %s and the content %j as %s, and the next message too',
  async (msgtype, msg, expectedText) => {
    await openChat({ id: 1, msgtype, msg }, { id: 2, msgtype: 'message', msg: 'Next', date: '2024-03-05T16:30:00Z' });
    for (const text of [expectedText, 'Mar 05, 2024', 'Mar 06, 2024', '12:30 AM']) await screen.findByText(text);
  },
);

it('opens the profile of a referred doctor', async () => {
  await openChat({ id: 1, msgtype: 'referralinvite', msg: { referredDrTag: 'mtolenti' } });
  await press('View Profile');
  await waitForRoute('Flow__NativeBooking/DoctorProfile', { data: { usertag: 'mtolenti' } });
});

it('shows a greeting in an empty chat, and no text field if the clinic has blocked messages', async () => {
  const { token } = (await signIn({ more: 1 })).records.more[0] ?? {};
  await sandbox.post(`/records/${token}`, { blockmessage: true });
  openRoute(ScreenNames.ChatScreen, { selectedToken: token });
  await screen.findByText(/^Hi Patient 1! I'm .+'s Virtual Secretary\. You may ask/);
  screen.getByText('This doctor is no longer available');
  expect(screen.queryByLabelText('Message')).toBeNull();
});

it.each([
  [ScreenNames.ChatScreen, { selectedToken: 'foreign' }],
  [ScreenNames.RequestChatScreen, { requestToken: '..' }],
])('only offers to go back if %s has the parameters %j', async (routeName, params) => {
  await signIn();
  openRoute(routeName, params);
  await screen.findByText('An error has occurred');
  fireEvent.click(screen.getByText('Go back'));
  await waitForRoute('Start');
});

it.each(['accept', 'refuse'])('lets a new patient write about a request until the clinic %ss it', async (decision) => {
  const { token } = (await signIn()).records.own;
  const { requesttoken } = await sandbox.post<{ requesttoken: string }>(`/records/${token}/request`);
  openRoute(ScreenNames.RequestChatScreen, { requestToken: requesttoken });
  await sendText('Is Monday free?');
  await waitFor(() => expect(isDimmed('Is Monday free?')).toBe(false));
  await sandbox.post(`/appointments/${requesttoken}/messages`, { text: 'Let me see.' });
  await screen.findByText('Let me see.');

  await typeText('Or Tuesday?');
  await sandbox.post(`/appointments/${requesttoken}/${decision}`);
  await act(() => getAppointmentRequests());
  await waitFor(() => expect(screen.queryByLabelText('Message')).toBeNull());
  screen.getByText('Let me see.');
  screen.getByText('Not sent: Or Tuesday?');
});

it('doesn’t say that a request has ended while it waits for a payment', async () => {
  const { token } = (await signIn()).records.own;
  const { requesttoken } = await sandbox.post<{ requesttoken: string }>(`/records/${token}/request`);
  await sandbox.post(`/appointments/${requesttoken}`, { status: 'payment' });
  openRoute(ScreenNames.RequestChatScreen, { requestToken: requesttoken });
  await screen.findByText(/^Hi Liza!/);
  expect([screen.queryByLabelText('Message'), screen.queryByText(/can no longer send/)]).toEqual([null, null]);
  await sandbox.post(`/appointments/${requesttoken}`, { status: 'reject' });
  await act(() => getAppointmentRequests());
  await screen.findByText(/can no longer send/);
});

it('opens the messages of a past consultation from its card in the chat', async () => {
  const { token } = (await signIn()).records.own;
  openRoute(ScreenNames.ChatScreen, { selectedToken: token });
  await press(/^Online Consultation/);
  await waitForRoute(ScreenNames.SessionReadOnlyChat, { token, channelid: `past${token}` });
  await screen.findByText(/Thank you. Let us check again/);
});

it('doesn’t say that a past consultation has no messages if they could not be loaded', async () => {
  const { token } = (await signIn()).records.own;
  await sandbox.addFault({ path: '/api/messages/session/', status: 500 });
  openRoute(ScreenNames.SessionReadOnlyChat, { token, channelid: `past${token}` });
  await screen.findByText('The messages could not be loaded.');
  await goTo(ScreenNames.SessionReadOnlyChat, { token, channelid: 'silent' });
  await screen.findByText('You have no messages.');
});
