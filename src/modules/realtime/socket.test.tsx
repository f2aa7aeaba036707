import { control } from '@test/control';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';

import { NetworkStatus } from '@/core/screen/NetworkStatus';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';
import { channelIDCreator } from '@/modules/messaging/channels';

const joined = () => control.get<string[]>('/socket/joined');
const chatOf = (token: string) => store.getState().Chat.chatItems[channelIDCreator.combined(token)];

async function connect() {
  const account = await signIn();
  const { token } = account.records.own;
  const drawn = openComponent(() => <NetworkStatus showType="internet" />);
  await waitFor(async () => expect(await joined()).toEqual(expect.arrayContaining([account.accountid, token])));
  const emit = (event: string, payload: unknown) => control.post('/socket/emit', { token, event, payload });
  return { ...account, token, emit, drawn };
}

it('joins again after a cut, and says so meanwhile', async () => {
  const { token } = await connect();
  await waitFor(() => expect(store.getState().Chat.lastTimestamp[token]).toEqual(expect.any(Number)));

  await control.post('/socket/cut');
  await screen.findByText('NO CONNECTION');
  await control.delete('/socket/cut');
  await waitFor(async () => expect(await joined()).toContain(token));
  await control.post(`/records/${token}/messages`, { text: 'Back again' });
  await waitFor(() => expect(chatOf(token)).toMatchObject([{ msg: 'Back again', msgtype: 'message' }]));
  await waitFor(() => expect(screen.queryByText('NO CONNECTION')).toBeNull());
});

it('joins again when the server has ended the connection', async () => {
  const { token } = await connect();
  await control.post('/socket/end');
  expect(await joined()).toEqual([]);
  await waitFor(async () => expect(await joined()).toContain(token));
});

it('follows the server to the older version and back, and hears all that it heard before', async () => {
  const { token } = await connect();
  for (const change of [control.post, control.delete]) {
    await change('/socket/older');
    await waitFor(async () => expect(await joined()).toContain(token));
    await control.post(`/records/${token}/messages`, { text: 'Still there' });
  }
  await waitFor(() => expect(chatOf(token)).toHaveLength(2));
});

it('takes no harm from events that are unknown, malformed, repeated or somebody else’s', async () => {
  const { token, emit } = await connect();
  const text = { token, type: 'text', id: 7, from: 1, msg: 'Once' };
  const file = { token, uploadid: 'a.pdf', channelid: 'visit', sender: 'doctor' };
  for (const event of ['room message', 'order message', 'sessionmessage', 'sharedfile', 'status', 'tokenping', 'new'])
    for (const payload of [null, 'text', [], { token: {} }]) await emit(event, payload);
  await emit('room message', { ...text, token: 'foreign' });
  await emit('sharedfile', { ...file, channelid: undefined, uploadid: 'lost.pdf' });
  for (const _ of [1, 2]) await Promise.all([emit('room message', text), emit('sharedfile', file)]);
  await emit('room message', { token, type: 'pxbill', id: 8, from: 1, msg: '{"id":7,"subtotal":500}' });

  await waitFor(() => expect(chatOf(token)?.[0]).toMatchObject({ id: 8, msgtype: 'pxbill', msg: { subtotal: 500 } }));
  expect(chatOf(token)).toHaveLength(3);
  expect(chatOf('foreign')).toBeUndefined();
  const { Unread, Files } = store.getState();
  expect(Unread.unreadCount).toMatchObject({ [`combinedChannel__${token}`]: 3, [`fileChannel__${token}`]: 1 });
  expect(Files.session[token]?.all).toHaveLength(1);
});

it('answers the doctor’s pings only', async () => {
  const { token, emit } = await connect();
  await emit('tokenping', { token, user: 'patient', refId: 'own' });
  await emit('tokenping', { token, user: 'doctor', refId: 'theirs' });
  await waitFor(async () =>
    expect(await control.get('/socket/heard?event=tokenpong')).toMatchObject([{ refId: 'theirs', ponguser: '200' }]),
  );
});

it.each(['a sign-out', 'its removal'])('leaves every room after %s, and is not offline', async (end) => {
  const { drawn } = await connect();
  if (end === 'a sign-out') act(() => void store.dispatch(Account.logout()));
  else drawn.unmount();
  await waitFor(async () => expect(await joined()).toEqual([]));
  expect(store.getState().Connection.socketConnection).toBe('connected');
});
