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

const routesWithoutSignIn = ['Flow__Accounts/AccountProfile', 'Modal__AppTrackingInfo'];

const incomingCallRoute = 'Flow__Calls/IncomingCall';

const getFocusedRouteName = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined);

/** The keys are the tokens of patient records. */
type Consents = Record<string, unknown>;

type QueuedRoutes = Partial<Record<QueuedRouteSource, QueuedRoute>>;
type QueueEntry = { queueKey: QueuedRouteSource; route: QueuedRoute };

export const cleanQueue = (queueKey?: QueuedRouteSource | '') => {
  store.dispatch(Navigation.cleanQueue(queueKey));
};

/**
 * Adds a route to the queue of routes that wait until the app can open them. While the patient is in a video call with
 * a doctor, only routes for the patient record of this call are added.
 */
export const enqueue = (queueKey: QueuedRouteSource) => async (route: QueuedRoute) => {
  const activeCall = await getActiveCall();
  if (activeCall && getTokenFromQueue(route) !== activeCall.token) return;
  if (route.excludedScreens?.some((name) => name === getFocusedRouteName())) return;
  if (route.name || route.action) store.dispatch(Navigation.addQueue(route, queueKey));
};

/**
 * Opens a route when the current touches and animations have ended. With a `queueKey`, does nothing if the route is no
 * longer in the queue.
 */
export function navigate(route: QueuedRoute, queueKey: QueuedRouteSource | '' = '', shouldStayQueued = false) {
  runAfterInteractions(() => {
    if (!canOpen(route.name)) return;
    const isFromQueue = queueKey !== '';
    // While this task waited, the route can have left the queue, for example because the doctor has stopped calling.
    if (isFromQueue && !isQueued(route, queueKey)) return;
    openRoute(route.name, { ...route.params, _SOURCE: queueKey });
    if (isFromQueue && !shouldStayQueued) cleanQueue(queueKey);
  });
}

function openRoute(name: string, params: object) {
  // 'Tabbed/Files' has the name of a tab, but opens above the tabs.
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
 * Of the routes that can open now, opens the one with the highest priority and drops the others.
 *
 * While a call is ringing, only the incoming-call screen opens, and all other routes stay queued.
 */
export function navigateChecker(queuedRoutes: QueuedRoutes, consents: Consents) {
  const readyRoutes = getReadyRoutes(queuedRoutes, consents);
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
    // If a newer route with the same key has replaced this one, keep the newer route.
    if (isQueued(route, queueKey)) cleanQueue(queueKey);
  }
}

function getReadyRoutes(queuedRoutes: QueuedRoutes, consents: Consents): QueueEntry[] {
  const readyRoutes: QueueEntry[] = [];
  for (const queueKey of queueKeysByPriority) {
    const route = queuedRoutes[queueKey];
    if (route && isRouteReady(route, consents)) readyRoutes.push({ queueKey, route });
  }
  return readyRoutes;
}

function isRouteReady(route: QueuedRoute, consents: Consents): boolean {
  if (!hasConsent(route, consents)) return false;
  // An action opens no screen, so it doesn't have to wait for the navigation or the sign-in.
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
  closeBrowserTab();
  // Open the route when the tab is closed, even if the promise rejects.
  WebviewState.promise.then(navigateToRoute, navigateToRoute);
}

/** 'VXBRV' marks a route that opens after a payment. On iOS, the browser tab of the payment page would cover it. */
const wouldOpenBehindBrowserTab = ({ params }: QueuedRoute) =>
  Platform.OS === 'ios' && params?.__internalTODO === 'VXBRV' && WebviewState.isActive;
