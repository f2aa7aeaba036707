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
import type { QueuedRoute, QueuedRouteSource } from './queuedRoute';
import { watchNavigationQueue } from './queueWatch';
import type { RouteName } from './Route';
import { authenticated, navigationRef } from './references';

type Queue = Partial<Record<QueuedRouteSource, QueuedRoute>>;

const routes = ['Start', 'Chat', 'Files', 'Flow__Calls/IncomingCall', 'Flow__Accounts/AccountProfile'].map((name) => ({
  name,
  getComponent: () => () => <Text>{name}</Text>,
}));

const getQueue = () => store.getState().Navigation.queue;
const getFocusedRouteName = () => navigationRef.getCurrentRoute()?.name;
/** Waits until all tasks of `runAfterInteractions` have run. */
const waitForTasks = () => act(() => new Promise((resolve) => runAfterInteractions(() => resolve(undefined))));

beforeEach(() => {
  store.dispatch(System.SystemReset());
  authenticated.current = true;
  callConnection.current = 'DISCONNECTED';
});

async function queueAndCheck(queuedRoutes: Queue, consents = {}) {
  for (const [source, queuedRoute] of Object.entries(queuedRoutes))
    store.dispatch(Navigation.addQueue(queuedRoute, source as QueuedRouteSource));
  navigateChecker(getQueue(), consents);
  await waitForTasks();
}

/** Creates a queued route for a screen that exists only in this test. */
const createQueuedRoute = (name: string, params?: object) => ({ name, params }) as QueuedRoute;

const chat = createQueuedRoute('Chat');
const files = createQueuedRoute('Files');
const chatOfA = createQueuedRoute('Chat', { token: 'A' });
const call: QueuedRoute = { name: 'Flow__Calls/IncomingCall', params: { selectedToken: 'B' } };

it.each<[string, Queue, string, QueuedRouteSource[], object]>([
  [
    'opens the route with the highest priority and drops the others',
    { PUSHNOTIF: files, SOCKET: chat },
    'Chat',
    [],
    {},
  ],
  ['keeps a route without consent in the queue', { PUSHNOTIF: chatOfA }, 'Start', ['PUSHNOTIF'], {}],
  ['opens a route with consent', { PUSHNOTIF: chatOfA }, 'Chat', [], { A: '2026-01-01' }],
  [
    'opens a route that needs no consent',
    { PUSHNOTIF: createQueuedRoute('Chat', { token: 'A', bypassConsent: true }) },
    'Chat',
    [],
    {},
  ],
  [
    'does not accept a string as `bypassConsent`',
    { PUSHNOTIF: createQueuedRoute('Chat', { token: 'A', bypassConsent: 'true' }) },
    'Start',
    ['PUSHNOTIF'],
    {},
  ],
  [
    'finds the patient record in the params of an inner screen',
    { PUSHNOTIF: createQueuedRoute('Chat', { params: { selectedToken: 'A' } }) },
    'Start',
    ['PUSHNOTIF'],
    {},
  ],
  [
    'opens a call although a route without consent waits, and keeps both in the queue',
    { PUSHNOTIF: chatOfA, SOCKET: call },
    'Flow__Calls/IncomingCall',
    ['PUSHNOTIF', 'SOCKET'],
    { B: true },
  ],
  ['runs an action and drops the others', { SOCKET: { action: 'CLOSE_WEBVIEW' }, PUSHNOTIF: chat }, 'Start', [], {}],
])('%s', async (_, queuedRoutes, focusedRouteName, remainingSources, consents) => {
  openScreen(routes);
  await queueAndCheck(queuedRoutes, consents);
  expect([getFocusedRouteName(), Object.keys(getQueue())]).toEqual([focusedRouteName, remainingSources]);
});

it('keeps all routes while signed out, but opens the account profile', async () => {
  openScreen(routes);
  authenticated.current = false;
  await queueAndCheck({ SOCKET: chat, DYNAMICLINKS: files });
  expect([getFocusedRouteName(), Object.keys(getQueue())]).toEqual(['Start', ['SOCKET', 'DYNAMICLINKS']]);

  navigate({ name: 'Flow__Accounts/AccountProfile' });
  await waitForTasks();
  expect(getFocusedRouteName()).toBe('Flow__Accounts/AccountProfile');
});

it('keeps a route until the navigation is ready, and then opens it', async () => {
  const stopWatching = watchNavigationQueue();
  await queueAndCheck({ SOCKET: chat });
  expect(getQueue()).toEqual({ SOCKET: chat });

  openScreen(routes);
  expect(await screen.findByText('Chat')).toBeInTheDocument();
  expect(getQueue()).toEqual({});
  stopWatching();
});

it('keeps a route that replaces the previous one of its source just before that opens', async () => {
  openScreen(routes);
  store.dispatch(Navigation.addQueue(chat, 'SOCKET'));
  navigateChecker(getQueue(), {});
  store.dispatch(Navigation.addQueue(files, 'SOCKET'));
  await waitForTasks();
  expect([getFocusedRouteName(), getQueue()]).toEqual(['Start', { SOCKET: files }]);
});

it.each<[string, QueuedRoute, boolean]>([
  ['another patient record', chatOfA, false],
  ['no patient record', chat, false],
  ['the caller’s patient record', { ...chat, token: 'B' }, true],
])('during a call, queues only routes of the caller’s patient record: %s', async (_, queuedRoute, isQueued) => {
  callConnection.current = 'CONNECTED';
  store.dispatch(Call.incomingCall({ token: 'B', _STATUS: 'connected' }));
  await enqueue('PUSHNOTIF')(queuedRoute);
  expect('PUSHNOTIF' in getQueue()).toBe(isQueued);
});

it('does not queue an empty route, nor one that excludes the focused screen', async () => {
  openScreen(routes);
  await enqueue('SOCKET')({});
  await enqueue('SOCKET')({ ...chat, excludedScreens: ['Start' as RouteName] });
  expect(getQueue()).toEqual({});

  await enqueue('SOCKET')({ ...chat, excludedScreens: ['Tabbed'] });
  cleanQueue('');
  expect(Object.keys(getQueue())).toEqual(['SOCKET']);
});
