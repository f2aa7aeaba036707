import { act } from '@testing-library/react';

/** Sends the app to the background ("hidden") or back to the foreground ("visible"). */
export async function setPageVisibility(visibility: DocumentVisibilityState): Promise<void> {
  jest.spyOn(document, 'visibilityState', 'get').mockReturnValue(visibility);
  await act(async () => void document.dispatchEvent(new Event('visibilitychange')));
}
