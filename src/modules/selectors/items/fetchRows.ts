import type { ListState } from './types';

/** `fetchRows` only needs this method of the item selector (a screen with a list). */
type ItemSelectorScreen = { setState: (changes: Partial<ListState<never>> & { ready?: boolean }) => void };

/**
 * Shows a spinner in the item selector while `fetchAndShow` fetches and shows the rows. If `fetchAndShow` rejects,
 * shows an error.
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
