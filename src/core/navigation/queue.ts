import { CommonActions } from '@react-navigation/native';
import { Platform } from 'react-native';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { Navigation } from '@/core/slices/navigation';
import { store } from '@/core/store/store';
import { closeBrowserTab } from '@/platform/web/browserTab';

import { confirmLeaveAndNavigate } from './confirmLeave';
import { openTab, type TabName } from './openTab';
import { getActiveCall } from './queueCalls';
import {
  getTokenFromQueue,
  type QueuedRoute,
  type QueuedRouteSource,
  Priority as queueKeysByPriority,
} from './queuedRoute';
import { authenticated, navigationRef } from './references';

/** The browser tab inside the app: whether it is open, and a promise that settles when the patient closes it. */
export const WebviewState: { isActive: boolean; promise: Promise<unknown> } = {
  isActive: false,
  promise: Promise.resolve(),
};

/** The routes that can open while nobody is signed in. */
const routesWithoutSignIn = ['Flow__Accounts/AccountProfile', 'Modal__AppTrackingInfo'];

const incomingCallRoute = 'Flow__Calls/IncomingCall';

const getFocusedRouteName = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined);

/** The patient's consents, by the token of the patient record (the patient's data at one doctor). */
type Consents = Record<string, unknown>;

type Queue = Partial<Record<QueuedRouteSource, QueuedRoute>>;
type QueueEntry = { queueKey: QueuedRouteSource; route: QueuedRoute };

export const cleanQueue = (queueKey?: QueuedRouteSource | '') => {
  store.dispatch(Navigation.cleanQueue(queueKey));
};

/**
 * Returns a function that adds a route to the navigation queue. The queue contains at most one route for each key, such
 * as "PUSHNOTIF". While the patient is in a video call with a doctor, only routes for the patient record of this call
 * are added.
 */
export const enqueue = (queueKey: QueuedRouteSource) => async (route: QueuedRoute) => {
  const activeCall = await getActiveCall();
  if (activeCall && getTokenFromQueue(route) !== activeCall.token) return;
  if (route.excludedScreens?.some((name) => name === getFocusedRouteName())) return;
  if (route.name || route.action) store.dispatch(Navigation.addQueue(route, queueKey));
};

/**
 * Opens a route when the current touches and animations have ended. Does nothing if the route needs an account and
 * nobody is signed in. With a `queueKey`, the route must still be in the queue, and is then removed from it unless
 * `shouldStayQueued` is true.
 */
export function navigate(route: QueuedRoute, queueKey: QueuedRouteSource | '' = '', shouldStayQueued = false) {
  runAfterInteractions(() => {
    if (!canOpen(route.name)) return;
    const isFromQueue = queueKey !== '';
    // The route may no longer be in the queue, because of a newer route or because the call has stopped ringing.
    if (isFromQueue && !isQueued(route, queueKey)) return;
    openRoute(route.name, { ...route.params, _SOURCE: queueKey });
    if (isFromQueue && !shouldStayQueued) cleanQueue(queueKey);
  });
}

/** Returns to the route if it is open. Otherwise opens it above the current screen, or inside the main tabs. */
function openRoute(name: string, params: object) {
  // 'Tabbed/Files' has the name of a tab, but opens above the tabs like the other root routes.
  const isRootRoute = navigationRef.getRootState()?.routeNames.includes(name);
  const isTab = name.startsWith('Tabbed/') && !isRootRoute;
  const dispatchNavigation = () => {
    if (isTab) openTab(name as TabName, params);
    else navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
  };
  // Forms can postpone the navigation to ask about unsaved input, but an incoming call must open immediately.
  if (name === incomingCallRoute) dispatchNavigation();
  else confirmLeaveAndNavigate(dispatchNavigation);
}

/**
 * Opens the ready route with the highest priority, and removes all other ready routes from the queue. A route is ready
 * when it can open and the patient has given consent for its patient record. Until then, it stays queued.
 *
 * While a call is ringing, only the incoming-call screen opens, and all other routes stay queued.
 */
export function navigateChecker(queue: Queue, consents: Consents) {
  const readyRoutes = getReadyRoutes(queue, consents);
  const incomingCall = readyRoutes.find(({ route }) => route.name === incomingCallRoute);
  const isCallScreenOpen = getFocusedRouteName() === incomingCallRoute;
  if (isCallScreenOpen) {
    // The open screen also shows new incoming calls, so don't open it again.
    if (incomingCall) cleanQueue(incomingCall.queueKey);
    return;
  }
  if (incomingCall) {
    runQueuedRoute(incomingCall);
    return;
  }
  const [firstRoute, ...otherRoutes] = readyRoutes;
  if (firstRoute) runQueuedRoute(firstRoute);
  for (const { queueKey, route } of otherRoutes) {
    // `queue` may be outdated, so don't remove a newer route that has replaced this one.
    if (isQueued(route, queueKey)) cleanQueue(queueKey);
  }
}

function getReadyRoutes(queue: Queue, consents: Consents): QueueEntry[] {
  const readyRoutes: QueueEntry[] = [];
  for (const queueKey of queueKeysByPriority) {
    const route = queue[queueKey];
    if (route && isRouteReady(route, consents)) readyRoutes.push({ queueKey, route });
  }
  return readyRoutes;
}

function isRouteReady(route: QueuedRoute, consents: Consents): boolean {
  if (!hasConsent(route, consents)) return false;
  // An action doesn't open a screen, so it can always run.
  const hasAction = Boolean(route.action);
  return hasAction || canOpen(route.name);
}

const canOpen = (routeName: string | undefined): routeName is string =>
  !!routeName && navigationRef.isReady() && (authenticated.current || routesWithoutSignIn.includes(routeName));

const isQueued = (route: QueuedRoute, queueKey: QueuedRouteSource) =>
  store.getState().Navigation.queue[queueKey] === route;

function hasConsent(route: QueuedRoute, consents: Consents) {
  const recordToken = getTokenFromQueue(route);
  return !recordToken || Boolean(consents[recordToken]) || route.params?.bypassConsent === true;
}

function runQueuedRoute({ queueKey, route }: QueueEntry) {
  if (route.action === 'CLOSE_WEBVIEW') {
    closeBrowserTab();
    cleanQueue(queueKey);
    return;
  }
  // The incoming-call screen removes its route from the queue itself.
  const shouldStayQueued = route.name === incomingCallRoute;
  const navigateToRoute = () => navigate(route, queueKey, shouldStayQueued);
  if (!wouldOpenBehindBrowserTab(route)) {
    navigateToRoute();
    return;
  }
  const browserTabClosing = WebviewState.promise;
  closeBrowserTab();
  // Open the route when the tab is closed, even if the promise rejects.
  browserTabClosing.then(navigateToRoute, navigateToRoute);
}

/** 'VXBRV' marks the return from a payment page. On iOS, the route would open behind the page's browser tab. */
const wouldOpenBehindBrowserTab = ({ params }: QueuedRoute) =>
  Platform.OS === 'ios' && params?.__internalTODO === 'VXBRV' && WebviewState.isActive;
