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

/** The browser tab inside the app: whether it is open, and a promise that settles when the patient closes it. */
export const WebviewState: { isActive: boolean; promise: Promise<unknown> } = {
  isActive: false,
  promise: Promise.resolve(),
};

/** Routes that can open while nobody is signed in. */
const signedOutRoutes = ['Flow__Accounts/AccountProfile', 'Modal__AppTrackingInfo'];

/** The incoming-call screen removes its entry from the queue itself. */
const incomingCallRoute = 'Flow__Calls/IncomingCall';

const getFocusedRouteName = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined);

/** The consents that the patient has given, by the token of the patient record. */
type Consents = Record<string, unknown>;

export const cleanQueue = (source?: QueuedRouteSource | '') => {
  store.dispatch(Navigation.cleanQueue(source));
};

/**
 * Returns a function that adds an entry to the navigation queue. During a call, it adds only entries for the patient
 * record of that call.
 */
export const enqueue = (source: QueuedRouteSource) => async (entry: QueuedRoute) => {
  const activeCall = await getActiveCall();
  if (activeCall && getTokenFromQueue(entry) !== activeCall.token) return;
  if (entry.excludedScreens?.some((name) => name === getFocusedRouteName())) return;
  if (entry.name || entry.action) store.dispatch(Navigation.addQueue(entry, source));
};

/**
 * Opens a route after running touches and animations. Does nothing if the route needs an account and nobody is signed
 * in. With a `source`, the entry must still be in the queue, and is then removed from it unless `shouldStayQueued` is
 * true.
 */
export function navigate(entry: QueuedRoute, source: QueuedRouteSource | '' = '', shouldStayQueued = false) {
  runAfterInteractions(() => {
    if (!canOpen(entry.name)) return;
    // In the meantime, a newer entry may have replaced this one, or its call may have ended.
    if (source && !isQueued(entry, source)) return;
    openRoute(entry.name, { ...entry.params, _SOURCE: source });
    if (!shouldStayQueued) cleanQueue(source);
  });
}

/** Returns to the route if it is open. Otherwise opens it above the current screen, or inside the main tabs. */
function openRoute(name: string, params: object) {
  const isRootRoute = navigationRef.getRootState()?.routeNames.includes(name);
  const dispatchNavigation = () => {
    if (!isRootRoute && name.startsWith('Tabbed/')) openTab(name as TabName, params);
    else navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
  };
  // A call must open at once, even if a form has unsaved input.
  if (name === incomingCallRoute) dispatchNavigation();
  else leaveAfterConfirm(dispatchNavigation);
}

/**
 * Runs the queue entry with the highest priority, and drops all others that are ready. An entry stays queued until the
 * patient has given consent for its patient record and its route can open.
 * An incoming call comes before all other entries. They stay queued until the call has stopped ringing.
 */
export function navigateChecker(queue: Partial<Record<QueuedRouteSource, QueuedRoute>>, consents: Consents) {
  const readyEntries = Priority.flatMap((source) => {
    const entry = queue[source];
    if (!entry || !hasConsent(entry, consents)) return [];
    const isReady = Boolean(entry.action) || canOpen(entry.name);
    return isReady ? [{ source, entry }] : [];
  });
  const incomingCall = readyEntries.find(({ entry }) => entry.name === incomingCallRoute);
  if (getFocusedRouteName() === incomingCallRoute) {
    // The incoming-call screen already shows every call that rings.
    if (incomingCall) cleanQueue(incomingCall.source);
    return;
  }
  if (incomingCall) {
    runEntry(incomingCall.entry, incomingCall.source);
    return;
  }
  const [firstEntry, ...otherEntries] = readyEntries;
  if (firstEntry) runEntry(firstEntry.entry, firstEntry.source);
  for (const { source, entry } of otherEntries) {
    if (isQueued(entry, source)) cleanQueue(source);
  }
}

const canOpen = (routeName: string | undefined): routeName is string =>
  !!routeName && navigationRef.isReady() && (authenticated.current || signedOutRoutes.includes(routeName));

const isQueued = (entry: QueuedRoute, source: QueuedRouteSource) => store.getState().Navigation.queue[source] === entry;

function hasConsent(entry: QueuedRoute, consents: Consents) {
  const token = getTokenFromQueue(entry);
  return !token || Boolean(consents[token]) || entry.params?.bypassConsent === true;
}

function runEntry(entry: QueuedRoute, source: QueuedRouteSource) {
  if (entry.action === 'CLOSE_WEBVIEW') {
    closeBrowserTab();
    cleanQueue(source);
    return;
  }
  const shouldStayQueued = entry.name === incomingCallRoute;
  const navigateToEntry = () => navigate(entry, source, shouldStayQueued);
  // 'VXBRV' marks the return from a payment page. On iOS, the route would open behind the browser tab with that page.
  const isBehindBrowserTab = Platform.OS === 'ios' && entry.params?.__internalTODO === 'VXBRV' && WebviewState.isActive;
  if (isBehindBrowserTab) {
    closeBrowserTab();
    WebviewState.promise.then(navigateToEntry, navigateToEntry);
    return;
  }
  navigateToEntry();
}
