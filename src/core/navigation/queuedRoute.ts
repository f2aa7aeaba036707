import type { RouteName, RouteParamsOf } from './Route';

/**
 * What can add a route to the queue, by descending priority: a socket event, a notification, a link or a call. There is
 * no key for other reasons yet. If several routes can open, only the one with the highest priority opens. An incoming
 * call always opens first.
 */
export const Priority = ['SOCKET', 'PUSHNOTIF', 'DYNAMICLINKS', 'SESSIONS'] as const;

export type QueuedRouteSource = (typeof Priority)[number];

/** @vocabulary */
export const QueueConstants = {
  SOCKET: 'SOCKET',
  PUSHNOTIF: 'PUSHNOTIF',
  DYNAMICLINKS: 'DYNAMICLINKS',
  SESSIONS: 'SESSIONS',
} as const satisfies { [Name in QueuedRouteSource]: Name };

/**
 * Either field can hold the token of a patient record (a patient's data at one doctor). Without `bypassConsent`, a
 * route with a token waits until the store has the patient's consent for this record. The store adds this consent when
 * it saves the record's details.
 */
type TokenFields = { token?: string; selectedToken?: string };

/** Params for `queue.ts`, not for the screen. */
type QueueParams = { bypassConsent?: boolean; __internalTODO?: string };

/** A route that declares its params only as `object` accepts any fields. */
type QueuedParams<Params> = [Params] extends [never]
  ? QueueParams
  : [keyof Params, object] extends [never, Params]
    ? Record<string, unknown>
    : Params & QueueParams;

type RouteTarget<Name extends RouteName> =
  undefined extends RouteParamsOf<Name>
    ? { name: Name; params?: QueuedParams<NonNullable<RouteParamsOf<Name>>> }
    : { name: Name; params: QueuedParams<RouteParamsOf<Name>> };

type AnyRouteTarget = { [Name in RouteName]: RouteTarget<Name> }[RouteName];

/** A route that waits until the app can open it, or an `action` that waits until it can run. */
export type QueuedRoute = (AnyRouteTarget | { name?: undefined; params?: undefined }) &
  // The token can also be outside of the params, for routes whose params have no token field.
  TokenFields & {
    action?: 'CLOSE_WEBVIEW';
    /** While one of these screens is focused, `enqueue` ignores the route. The route does not open later. */
    excludedScreens?: RouteName[];
  };

/** Returns the token of the patient record to which the route belongs. */
export function getTokenFromQueue(route: QueuedRoute): string | undefined {
  const params = route.params as (TokenFields & { params?: TokenFields }) | undefined;
  // A route to a screen inside a tab has that screen's params in `params.params`.
  const screenParams = params?.params ?? params;
  return route.token || route.selectedToken || screenParams?.token || screenParams?.selectedToken || undefined;
}
