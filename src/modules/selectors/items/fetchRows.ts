import type { ListState } from './types';

/**
 * The part of the item selector that `fetchRows` needs. A modifier provides the rows of one kind of list, and receives
 * the item selector as `screen`.
 */
type ItemSelectorScreen = { setState: (changes: Partial<ListState<never>> & { ready?: boolean }) => void };

/**
 * Shows a spinner in the item selector while `fetchAndShow` fetches the rows and writes them to its state. If
 * `fetchAndShow` rejects, shows an error.
 */
export async function fetchRows(screen: ItemSelectorScreen, fetchAndShow: () => Promise<unknown>): Promise<void> {
  screen.setState({ refreshing: true });
  // After a success, `errorObject` is undefined, which hides the previous error.
  const errorObject = await fetchAndShow().then(
    () => undefined,
    (failure) => ({ failure }),
  );
  screen.setState({ errorObject, refreshing: false, ready: true });
}
