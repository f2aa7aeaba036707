/** Who asks for a navigation from outside the screens, the most important first. */
export const Priority = ['SOCKET', 'PUSHNOTIF', 'DYNAMICLINKS', 'SESSIONS'] as const;

export type Source = (typeof Priority)[number];

export const QueueConstants = {
  SOCKET: 'SOCKET',
  PUSHNOTIF: 'PUSHNOTIF',
  DYNAMICLINKS: 'DYNAMICLINKS',
  SESSIONS: 'SESSIONS',
} as const satisfies { [Name in Source]: Name };

type NamesToken = { token?: string; selectedToken?: string };

export type Entry = NamesToken & {
  /** The route to open. */
  name?: string;
  params?: Record<string, unknown>;
  /** Instead of a route: closes the browser tab inside the app. */
  action?: 'CLOSE_WEBVIEW';
  /** The entry isn't wanted while one of these routes is open. */
  excludedScreens?: string[];
  merge?: boolean;
};

/** The patient record that an entry concerns. */
export function getTokenFromQueue(entry: Entry): string | undefined {
  const params = entry.params as (NamesToken & { params?: NamesToken }) | undefined;
  const inner = params?.params ?? params;
  return entry.token || entry.selectedToken || inner?.token || inner?.selectedToken || undefined;
}
