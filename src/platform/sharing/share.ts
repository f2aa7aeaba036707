import { callSandboxPhone } from '../device/sandboxPhone';

/** Hands a message straight to another app. A browser has no such apps: the sandbox notes what they would get. */
export const shareTo = (app: 'facebook' | 'sms', content: { message?: string; url?: string }): Promise<void> =>
  callSandboxPhone('POST', 'shares', { app, ...content });

/** Opens the system's share sheet; where the browser has none, the sandbox notes the message. */
export const shareMessage = (message: string): Promise<unknown> =>
  navigator.share?.({ text: message }) ?? callSandboxPhone('POST', 'shares', { app: 'sheet', message });

/** Hands a captured picture to the system's share sheet. Fails where the browser has none; closing it is no failure. */
export async function sharePicture(picture: string, name: string): Promise<void> {
  const bytes = Uint8Array.from(atob(picture.slice(picture.indexOf(',') + 1)), (letter) => letter.charCodeAt(0));
  await navigator.share({ files: [new File([bytes], name, { type: 'image/png' })] }).catch((failure: Error) => {
    if (failure.name !== 'AbortError') throw failure;
  });
}
