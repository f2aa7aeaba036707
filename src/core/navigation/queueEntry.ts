import type { RouteName, RouteParamsOf } from './Route';

/** Who asks for a navigation from outside the screens, the most important first. */
export const Priority = ['SOCKET', 'PUSHNOTIF', 'DYNAMICLINKS', 'SESSIONS'] as const;

export type QueuedRouteSource = (typeof Priority)[number];

/** @vocabulary */
export const QueueConstants = {
  SOCKET: 'SOCKET',
  PUSHNOTIF: 'PUSHNOTIF',
  DYNAMICLINKS: 'DYNAMICLINKS',
  SESSIONS: 'SESSIONS',
} as const satisfies { [Name in QueuedRouteSource]: Name };

type NamesToken = { token?: string; selectedToken?: string };

/** What the queue itself reads among the parameters of any route. */
type QueueParams = { bypassConsent?: boolean; __internalTODO?: string };

type Target<Name extends RouteName> =
  undefined extends RouteParamsOf<Name>
    ? { name: Name; params?: ParamsInQueue<NonNullable<RouteParamsOf<Name>>> }
    : { name: Name; params: ParamsInQueue<RouteParamsOf<Name>> };

type ParamsInQueue<Params> = [Params] extends [never]
  ? QueueParams
  : [keyof Params, object] extends [never, Params]
    ? Record<string, unknown>
    : Params & QueueParams;

/** The route to open, with its parameters. */
type Destination = { [Name in RouteName]: Target<Name> }[RouteName] | { name?: undefined; params?: undefined };

export type QueuedRoute = Destination &
  // For a route that takes none itself.
  NamesToken & {
    /** Instead of a route: closes the browser tab inside the app. */
    action?: 'CLOSE_WEBVIEW';
    /** The entry isn't wanted while one of these routes is open. */
    excludedScreens?: RouteName[];
  };

/** The patient record that an entry concerns. */
export function getTokenFromQueue(entry: QueuedRoute): string | undefined {
  const params = entry.params as (NamesToken & { params?: NamesToken }) | undefined;
  const inner = params?.params ?? params;
  return entry.token || entry.selectedToken || inner?.token || inner?.selectedToken || undefined;
}
