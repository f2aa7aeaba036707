import { installFakeClock } from '@test/clock';
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { setSocketStatus } from '@test/setSocketStatus';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { getValidAccountTokens } from '@/core/requests/account';
import { PendingRequest } from '@/core/requests/PendingRequest';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { Account } from '@/modules/accounts/slice';
import { channelIDCreator } from '@/modules/messaging/channels';
import { getLastMessageText } from '@/modules/messaging/inbox/getLastMessageText';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { getCombinedMessagesBatched } from '@/modules/messaging/service';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { InboxNewRequestCard } from './InboxNewRequestCard';
import { MessagesTabNavigator } from './MessagesTabNavigator';

it('lists the chats of each view, and marks a chat with a new message', async () => {
  const { token } = (await signIn()).records.daughters;
  openComponent(MessagesTabNavigator);
  await screen.findByText('Noted, thank you!');
  await screen.findByText('Unsettled');

  await sandbox.post(`/records/${token}/messages`, { text: 'See you' });
  await screen.findByRole('button', { name: /Sofia.*See you.*1$/ });
  fireEvent.click(screen.getByRole('tab', { name: 'Services' }));
  await screen.findAllByText(/^Order No\. \d+/);
  expect(screen.queryByText('Unsettled')).toBeNull();

  fireEvent.click(screen.getByRole('tab', { name: 'Providers' }));
  fireEvent.click(await screen.findByText('See you'));
  await waitForRoute('Flow__Chat/ChatScreen', { selectedToken: token });
});

it.each(['/api/messages/combined', '/api/bills/account', '/api/details'])(
  'shows the loaded messages when %s fails, and loads the missing ones after a press',
  async (path) => {
    await signIn();
    await sandbox.addFault({ path, status: 500, times: 99 });
    openComponent(MessagesTabNavigator);
    await screen.findAllByText(/^Order No\. \d+/);
    await screen.findByText('Some of your messages could not be loaded.', undefined, { timeout: 20_000 });
    await sandbox.delete('/faults');
    await press('Try again');
    await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
    await screen.findByText('Noted, thank you!');
    await screen.findByText('Unsettled');
  },
);

it('does not show an empty state before the messages of the clinics are loaded', async () => {
  await signIn({ more: 0 });
  await sandbox.addFault({ path: '/api/messages/combined', delay: 2500, times: 99 });
  openComponent(MessagesTabNavigator);
  fireEvent.click(screen.getByRole('tab', { name: 'Providers' }));
  let hasShownEmptyState = false;
  const checkEmptyState = () => {
    if (screen.queryByText(/^Messages from your doctors/)) hasShownEmptyState = true;
  };
  const timer = setInterval(checkEmptyState, 50);
  await screen.findByText('Noted, thank you!', undefined, { timeout: 15_000 });
  clearInterval(timer);
  expect(hasShownEmptyState).toBe(false);
  await sandbox.delete('/faults');
});

it('shows an error if the chat of a new patient record can’t be loaded', async () => {
  const { token } = (await signIn()).records.daughters;
  openComponent(MessagesTabNavigator);
  await screen.findByText('Unsettled');
  act(() => void store.dispatch(Account.removeToken(token)));
  await sandbox.addFault({ path: '/api/messages/combined', status: 500, times: 99 });
  await act(() => FetchAccountDetails());
  await screen.findByText('Some of your messages could not be loaded.', undefined, { timeout: 20_000 });
  await sandbox.delete('/faults');
});

it('fetches at most once in 30 seconds, and then every 50 seconds until polling stops', async () => {
  await signIn();
  const clock = installFakeClock();
  const inbox = renderDataHook(() => MessagesData.useValue(), TokenData, MessagesData);
  const previousCallCount = (await sandbox.getRequests('/api/bills/account')).length;
  const countFetches = async () => {
    await waitFor(() => expect(inbox.current.refreshing).toBe(false), { interval: 1 });
    return (await sandbox.getRequests('/api/bills/account')).length - previousCallCount;
  };

  act(() => inbox.current.func__Refresh());
  expect(await countFetches()).toBe(1);
  act(() => inbox.current.func__Refresh(true));
  expect(await countFetches()).toBe(1);
  await clock.advance(50_000);
  expect(await countFetches()).toBe(2);
  act(() => inbox.current.func__StopAll());
  await clock.advance(120_000);
  expect(await countFetches()).toBe(2);
});

it.each([
  ['was loaded', 0],
  ['was still loading', 2000],
])(
  'counts a message that arrives while the app is offline, although the inbox %s and closed before',
  async (_, delay) => {
    const { token } = (await signIn()).records.own;
    const inbox = renderDataHook(() => MessagesData.useValue(), TokenData, MessagesData);
    const records = getValidAccountTokens();
    await getCombinedMessagesBatched(records);
    if (delay)
      await sandbox.addFault({ path: '/api/messages/combined', delay, status: 200, body: [], times: records.length });
    // The app postpones some requests until the network is idle, so pretend that it is.
    jest.spyOn(PendingRequest, 'isAnyPending').mockReturnValue(false);
    act(() => inbox.current.func__Refresh());
    await waitFor(() => expect(inbox.current.refreshing).toBe(delay > 0));
    act(() => inbox.current.func__StopAll());

    setSocketStatus('disconnected');
    await sandbox.post(`/records/${token}/messages`, { text: 'Please come today' });
    setSocketStatus('connected');
    const channel = channelIDCreator.combined(token);
    await waitFor(() => expect(store.getState().Unread.unreadCount[channel]).toBe(1), { timeout: 5000 });
    jest.restoreAllMocks();
  },
);

it.each([
  [
    { msgtype: 'referralinvite', msg: {} },
    'Hi! Your doctor has referred you to another doctor for further consultation.',
  ],
  [{ msgtype: 'message', from: 0, attachments: [{}, {}] }, 'Sent attachments'],
  [{ msgtype: 'message', from: 1, attachments: [{}] }, 'Sent you an attachment'],
  [{ msgtype: 'new', msg: {} }, 'Unable to read message'],
])('shows the preview of %j as "%s"', (message, expectedPreview) =>
  expect(getLastMessageText(message)).toBe(expectedPreview),
);

it('shows the patient’s first name and the doctor of a booking request', () => {
  openComponent(() => (
    <InboxNewRequestCard data={{ firstname: 'Maria Teresa', lastname: 'Santos', doctorname: 'Ana Cruz' }} />
  ));
  screen.getByText('Maria • Ana Cruz');
});

it('shows more of the name if several patients have the same first name, also in their chats', async () => {
  const { more } = (await signIn({ firstname: 'Ana Liza', more: 2 })).records;
  openComponent(MessagesTabNavigator);
  for (const name of ['Ana', 'Patient 1', 'Patient 2']) await screen.findAllByText(`— ${name}`);
  await goTo('Flow__Chat/ChatScreen', { selectedToken: more[1]?.token });
  await screen.findByText('Patient: Patient 2');
});
