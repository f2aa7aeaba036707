import { openComponent } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';

import { NetworkStatus } from '@/core/screen/NetworkStatus';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';
import { channelIDCreator } from '@/modules/messaging/channels';

const getJoinedRooms = () => sandbox.get<string[]>('/socket/joined');
const waitForJoin = (token: string) => waitFor(async () => expect(await getJoinedRooms()).toContain(token));
const getClinicChat = (token: string) => store.getState().Chat.chatItems[channelIDCreator.combined(token)];

async function connectSocket() {
  const account = await signIn();
  const { token } = account.records.own;
  const { unmount } = openComponent(() => <NetworkStatus showType="internet" />);
  await waitFor(async () => expect(await getJoinedRooms()).toEqual(expect.arrayContaining([account.accountid, token])));
  const sendEvent = (event: string, payload: unknown) => sandbox.post('/socket/emit', { token, event, payload });
  return { token, sendEvent, unmount };
}

it('reconnects after a lost connection, and shows that the app is offline until then', async () => {
  const { token } = await connectSocket();
  await waitFor(() => expect(store.getState().Chat.lastTimestamp[token]).toEqual(expect.any(Number)));

  await sandbox.post('/socket/cut');
  await screen.findByText('NO CONNECTION');
  await sandbox.delete('/socket/cut');
  await waitForJoin(token);
  await sandbox.post(`/records/${token}/messages`, { text: 'Back again' });
  await waitFor(() => expect(getClinicChat(token)).toMatchObject([{ msg: 'Back again', msgtype: 'message' }]));
  await waitFor(() => expect(screen.queryByText('NO CONNECTION')).toBeNull());
});

it('reconnects after the server has ended the connection', async () => {
  const { token } = await connectSocket();
  await sandbox.post('/socket/end');
  expect(await getJoinedRooms()).toEqual([]);
  await waitForJoin(token);
});

it('still receives messages after the server changes to an older version of Socket.IO and back', async () => {
  const { token } = await connectSocket();
  for (const changeVersion of [sandbox.post, sandbox.delete]) {
    await changeVersion('/socket/older');
    await waitForJoin(token);
    await sandbox.post(`/records/${token}/messages`, { text: 'Still there' });
  }
  await waitFor(() => expect(getClinicChat(token)).toHaveLength(2));
});

it('ignores events that are invalid, repeated or for another account', async () => {
  const { token, sendEvent } = await connectSocket();
  const textMessage = { token, type: 'text', id: 7, from: 1, msg: 'Once' };
  const fileMessage = { token, uploadid: 'a.pdf', channelid: 'visit', sender: 'doctor' };
  const eventNames = ['room message', 'order message', 'sessionmessage', 'sharedfile', 'status', 'tokenping', 'new'];
  for (const eventName of eventNames) {
    for (const invalidPayload of [null, 'text', [], { token: {} }]) await sendEvent(eventName, invalidPayload);
  }
  await sendEvent('room message', { ...textMessage, token: 'foreign' });
  await sendEvent('sharedfile', { ...fileMessage, channelid: undefined, uploadid: 'lost.pdf' });
  for (const _ of ['first time', 'repeated']) {
    await Promise.all([sendEvent('room message', textMessage), sendEvent('sharedfile', fileMessage)]);
  }
  await sendEvent('room message', { token, type: 'pxbill', id: 8, from: 1, msg: '{"id":7,"subtotal":500}' });

  await waitFor(() =>
    expect(getClinicChat(token)?.[0]).toMatchObject({ id: 8, msgtype: 'pxbill', msg: { subtotal: 500 } }),
  );
  expect(getClinicChat(token)).toHaveLength(3);
  expect(getClinicChat('foreign')).toBeUndefined();
  const { Unread, Files } = store.getState();
  expect(Unread.unreadCount).toMatchObject({ [`combinedChannel__${token}`]: 3, [`fileChannel__${token}`]: 1 });
  expect(Files.session[token]?.all).toHaveLength(1);
});

it('responds to the pings of the doctor, but not to those of the patient', async () => {
  const { token, sendEvent } = await connectSocket();
  await sendEvent('tokenping', { token, user: 'patient', refId: 'fromPatient' });
  await sendEvent('tokenping', { token, user: 'doctor', refId: 'fromDoctor' });
  await waitFor(async () =>
    expect(await sandbox.get('/socket/heard?event=tokenpong')).toMatchObject([
      { refId: 'fromDoctor', ponguser: '200' },
    ]),
  );
});

it.each(['a sign-out', 'an unmount'])(
  'disconnects after %s, without showing that the app is offline',
  async (cause) => {
    const { unmount } = await connectSocket();
    if (cause === 'a sign-out') act(() => void store.dispatch(Account.logout()));
    else unmount();
    await waitFor(async () => expect(await getJoinedRooms()).toEqual([]));
    expect(store.getState().Connection.socketConnection).toBe('connected');
  },
);
