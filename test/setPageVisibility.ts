import { act } from '@testing-library/react';

/** The patient goes to another app, or comes back. */
export async function setPageVisibility(state: DocumentVisibilityState): Promise<void> {
  jest.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
  await act(async () => void document.dispatchEvent(new Event('visibilitychange')));
}
