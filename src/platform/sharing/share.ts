import { sendRequestToSimulatedPhone } from '../device/sandboxPhone';

/** Browsers can't open other apps, so this sends the message to the server that simulates a phone in development. */
export const shareTo = (app: 'facebook' | 'sms', content: { message?: string; url?: string }): Promise<void> =>
  sendRequestToSimulatedPhone('POST', 'shares', { app, ...content });

/**
 * Opens the share sheet. If the browser has none, sends the message to the server that simulates a phone in
 * development.
 */
export const shareMessage = (message: string): Promise<unknown> =>
  navigator.share?.({ text: message }) ?? sendRequestToSimulatedPhone('POST', 'shares', { app: 'sheet', message });

/**
 * Opens the share sheet for a screenshot. `dataURL` is the result of `captureView`. Rejects if the browser has no share
 * sheet.
 */
export async function sharePicture(dataURL: string, name: string): Promise<void> {
  const base64 = dataURL.slice(dataURL.indexOf(',') + 1);
  const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
  const file = new File([bytes], name, { type: 'image/png' });
  await navigator.share({ files: [file] }).catch((error: Error) => {
    const isCancelled = error.name === 'AbortError';
    if (!isCancelled) throw error;
  });
}
