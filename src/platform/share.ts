import { askPhone } from './sandboxPhone';

/** Hands a message straight to another app. A browser has no such apps: the sandbox notes what they would get. */
export const shareTo = (app: 'facebook' | 'sms', content: { message?: string; url?: string }): Promise<void> =>
  askPhone('POST', 'shares', { app, ...content });

/** Opens the system's share sheet; where the browser has none, the sandbox notes the message. */
export const shareMessage = (message: string): Promise<unknown> =>
  navigator.share?.({ text: message }) ?? askPhone('POST', 'shares', { app: 'sheet', message });
