import type { ListState } from './types';

type Host = { setState: (changes: Partial<ListState<never>> & { ready?: boolean }) => void };

/**
 * Runs a function that fetches the rows of the item selector. Shows a spinner meanwhile, and an error if the function
 * rejects.
 */
export async function fetchRows(host: Host, fetch: () => Promise<unknown>): Promise<void> {
  host.setState({ refreshing: true });
  const errorObject = await fetch().then(
    () => undefined,
    (failure) => ({ failure }),
  );
  host.setState({ errorObject, refreshing: false, ready: true });
}
