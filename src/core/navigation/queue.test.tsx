import { openScreen } from '@test/openScreen';
import { act, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { Navigation } from '@/core/slices/navigation';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { Call } from '@/modules/calls/slice';

import { cleanQueue, enqueue, navigate, navigateChecker } from './queue';
import { callConnection } from './queueCalls';
import type { QueuedRoute, QueuedRouteSource } from './queueEntry';
import { watchQueue } from './queueWatch';
import type { RouteName } from './Route';
import { authenticated, navigationRef } from './references';

type Queue = Partial<Record<QueuedRouteSource, QueuedRoute>>;

const routes = ['Start', 'Chat', 'Files', 'Flow__Calls/IncomingCall', 'Flow__Accounts/AccountProfile'].map((name) => ({
  name,
  getComponent: () => () => <Text>{name}</Text>,
}));

const queue = () => store.getState().Navigation.queue;
const shown = () => navigationRef.getCurrentRoute()?.name;
/** Until all is done that waits for a quiet moment. */
const settle = () => act(() => new Promise((resolve) => runAfterInteractions(() => resolve(undefined))));

beforeEach(() => {
  store.dispatch(System.SystemReset());
  authenticated.current = true;
  callConnection.current = 'DISCONNECTED';
});

async function check(waiting: Queue, consents = {}) {
  for (const [source, entry] of Object.entries(waiting))
    store.dispatch(Navigation.addQueue(entry, source as QueuedRouteSource));
  navigateChecker(queue(), consents);
  await settle();
}

/** To a route that only this test knows. */
const entryTo = (name: string, params?: object) => ({ name, params }) as QueuedRoute;

const chat = entryTo('Chat');
const files = entryTo('Files');
const chatOfA = entryTo('Chat', { token: 'A' });
const call: QueuedRoute = { name: 'Flow__Calls/IncomingCall', params: { selectedToken: 'B' } };

it.each<[string, Queue, string, QueuedRouteSource[], object]>([
  ['opens the most important and drops the others', { PUSHNOTIF: files, SOCKET: chat }, 'Chat', [], {}],
  ['lets an entry without consent wait', { PUSHNOTIF: chatOfA }, 'Start', ['PUSHNOTIF'], {}],
  ['opens one with consent', { PUSHNOTIF: chatOfA }, 'Chat', [], { A: '2026-01-01' }],
  [
    'opens one that needs no consent',
    { PUSHNOTIF: entryTo('Chat', { token: 'A', bypassConsent: true }) },
    'Chat',
    [],
    {},
  ],
  [
    'takes no text for a permission',
    { PUSHNOTIF: entryTo('Chat', { token: 'A', bypassConsent: 'true' }) },
    'Start',
    ['PUSHNOTIF'],
    {},
  ],
  [
    'finds the record of an inner screen',
    { PUSHNOTIF: entryTo('Chat', { params: { selectedToken: 'A' } }) },
    'Start',
    ['PUSHNOTIF'],
    {},
  ],
  [
    'lets no entry without consent hold up a call, which stays queued',
    { PUSHNOTIF: chatOfA, SOCKET: call },
    'Flow__Calls/IncomingCall',
    ['PUSHNOTIF', 'SOCKET'],
    { B: true },
  ],
  ['performs an action and opens nothing', { SOCKET: { action: 'CLOSE_WEBVIEW' }, PUSHNOTIF: chat }, 'Start', [], {}],
])('%s', async (_, waiting, open, left, consents) => {
  openScreen(routes);
  await check(waiting, consents);
  expect([shown(), Object.keys(queue())]).toEqual([open, left]);
});

it('loses nothing while signed out, but lets the account profile open', async () => {
  openScreen(routes);
  authenticated.current = false;
  await check({ SOCKET: chat, DYNAMICLINKS: files });
  expect([shown(), Object.keys(queue())]).toEqual(['Start', ['SOCKET', 'DYNAMICLINKS']]);

  navigate({ name: 'Flow__Accounts/AccountProfile' });
  await settle();
  expect(shown()).toBe('Flow__Accounts/AccountProfile');
});

it('waits for the screens, and opens as soon as they stand', async () => {
  const stop = watchQueue();
  await check({ SOCKET: chat });
  expect(queue()).toEqual({ SOCKET: chat });

  openScreen(routes);
  expect(await screen.findByText('Chat')).toBeInTheDocument();
  expect(queue()).toEqual({});
  stop();
});

it('keeps an entry that came while the former one of its source was about to open', async () => {
  openScreen(routes);
  store.dispatch(Navigation.addQueue(chat, 'SOCKET'));
  navigateChecker(queue(), {});
  store.dispatch(Navigation.addQueue(files, 'SOCKET'));
  await settle();
  expect([shown(), queue()]).toEqual(['Start', { SOCKET: files }]);
});

it.each<[string, QueuedRoute, boolean]>([
  ['another record', chatOfA, false],
  ['no record', chat, false],
  ['its own record', { ...chat, token: 'B' }, true],
])('during a call an entry of %s is queued: %#', async (_, entry, queued) => {
  callConnection.current = 'CONNECTED';
  store.dispatch(Call.incomingCall({ token: 'B', _STATUS: 'connected' }));
  await enqueue('PUSHNOTIF')(entry);
  expect('PUSHNOTIF' in queue()).toBe(queued);
});

it('queues neither an empty entry nor one that the open screen excludes', async () => {
  openScreen(routes);
  await enqueue('SOCKET')({});
  await enqueue('SOCKET')({ ...chat, excludedScreens: ['Start' as RouteName] });
  expect(queue()).toEqual({});

  await enqueue('SOCKET')({ ...chat, excludedScreens: ['Tabbed'] });
  cleanQueue('');
  expect(Object.keys(queue())).toEqual(['SOCKET']);
});
