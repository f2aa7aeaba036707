import { CommonActions } from '@react-navigation/native';
import { Platform } from 'react-native';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { Navigation } from '@/core/slices/navigation';
import { store } from '@/core/store/store';
import { closeBrowserTab } from '@/platform/web/browserTab';

import { leaveAfterConfirm } from './confirmLeave';
import { openTab, type TabName } from './openTab';
import { getActiveCall } from './queueCalls';
import { getTokenFromQueue, Priority, type QueuedRoute, type QueuedRouteSource } from './queueEntry';
import { authenticated, navigationRef } from './references';

/** Whether a page is open in the browser tab over the app, and when the user leaves it. */
export const WebviewState: { isActive: boolean; promise: Promise<unknown> } = {
  isActive: false,
  promise: Promise.resolve(),
};

/** These open without an account. */
const openToAll = ['Flow__Accounts/AccountProfile', 'Modal__AppTrackingInfo'];

/** This screen takes its entry out of the queue itself. */
const incomingCall = 'Flow__Calls/IncomingCall';

const routeInFront = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined);

type Consents = Record<string, unknown>;

export const cleanQueue = (source?: QueuedRouteSource | '') => {
  store.dispatch(Navigation.cleanQueue(source));
};

/** Gives a function that lets an entry wait for its navigation. During a call only those of its patient record may. */
export const enqueue = (source: QueuedRouteSource) => async (entry: QueuedRoute) => {
  const call = await getActiveCall();
  if (call && getTokenFromQueue(entry) !== call.token) return;
  if (entry.excludedScreens?.some((name) => name === routeInFront())) return;
  if (entry.name || entry.action) store.dispatch(Navigation.addQueue(entry, source));
};

/** Opens a route as soon as running touches and animations allow it; without an account or a screen it does nothing. */
export function navigate(entry: QueuedRoute, source: QueuedRouteSource | '' = '', keepQueue = false) {
  runAfterInteractions(() => {
    // By now a newer entry may have taken its place, or a call may have ended.
    if (!canOpen(entry.name) || (source && !isWaiting(entry, source))) return;
    open(entry.name, { ...entry.params, _SOURCE: source });
    if (!keepQueue) cleanQueue(source);
  });
}

/** Goes back to the screen if it is open. The page of a tab is reached through the tabs. */
function open(name: string, params: object) {
  const isInRoot = navigationRef.getRootState()?.routeNames.includes(name);
  const go = () => {
    if (!isInRoot && name.startsWith('Tabbed/')) openTab(name as TabName, params);
    else navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
  };
  // A call waits for no answer.
  if (name === incomingCall) go();
  else leaveAfterConfirm(go);
}

/**
 * Performs the most important entry that can be performed, and drops the others that could have been.
 * An entry waits for as long as its patient record has no consent, or nothing can be opened. A call goes before all
 * others: they wait until it has rung.
 */
export function navigateChecker(queue: Partial<Record<QueuedRouteSource, QueuedRoute>>, consents: Consents) {
  const ready = Priority.flatMap((source) => {
    const entry = queue[source];
    return entry && hasConsent(entry, consents) && (entry.action || canOpen(entry.name)) ? [{ source, entry }] : [];
  });
  const call = ready.find(({ entry }) => entry.name === incomingCall);
  if (routeInFront() === incomingCall) {
    // It shows every call that rings.
    if (call) cleanQueue(call.source);
    return;
  }
  if (call) return perform(call.entry, call.source);
  const [first, ...others] = ready;
  if (first) perform(first.entry, first.source);
  for (const { source, entry } of others) if (isWaiting(entry, source)) cleanQueue(source);
}

const canOpen = (name: string | undefined): name is string =>
  !!name && navigationRef.isReady() && (authenticated.current || openToAll.includes(name));

const isWaiting = (entry: QueuedRoute, source: QueuedRouteSource) =>
  store.getState().Navigation.queue[source] === entry;

function hasConsent(entry: QueuedRoute, consents: Consents) {
  const token = getTokenFromQueue(entry);
  return !token || Boolean(consents[token]) || entry.params?.bypassConsent === true;
}

function perform(entry: QueuedRoute, source: QueuedRouteSource) {
  if (entry.action === 'CLOSE_WEBVIEW') {
    closeBrowserTab();
    cleanQueue(source);
    return;
  }
  const go = () => navigate(entry, source, entry.name === incomingCall);
  // On iOS the screen would open behind the page from which a payment returns.
  if (Platform.OS === 'ios' && entry.params?.__internalTODO === 'VXBRV' && WebviewState.isActive) {
    closeBrowserTab();
    WebviewState.promise.then(go, go);
    return;
  }
  go();
}
