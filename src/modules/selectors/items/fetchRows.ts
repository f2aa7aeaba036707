import type { ListState } from './types';

/** The part of the item selector that this function needs. Each modifier receives it as `screen`. */
type Host = { setState: (changes: Partial<ListState<never>> & { ready?: boolean }) => void };

/**
 * Shows a spinner in the item selector while `fetchAndShow` fetches the rows and writes them to its state. If
 * `fetchAndShow` rejects, shows an error.
 */
export async function fetchRows(controller: Host, fetchAndShow: () => Promise<unknown>): Promise<void> {
  controller.setState({ refreshing: true });
  // After a success, `errorObject` is undefined, which hides the previous error.
  const errorObject = await fetchAndShow().then(
    () => undefined,
    (failure) => ({ failure }),
  );
  controller.setState({ errorObject, refreshing: false, ready: true });
}
