import type { ListState } from './types';

type Host = { setState: (change: Partial<ListState<never>> & { ready?: boolean }) => void };

/** Shows that rows are on their way, and afterwards whether they came. */
export async function fetchRows(host: Host, fetch: () => Promise<unknown>): Promise<void> {
  host.setState({ refreshing: true });
  const errorObject = await fetch().then(
    () => undefined,
    (failure) => ({ failure }),
  );
  host.setState({ errorObject, refreshing: false, ready: true });
}
