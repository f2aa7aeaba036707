import type { Settings } from '@/core/settings';

declare global {
  /** The script "settings.js" of the page sets this before the app loads. So the same build works on each server. */
  var tessalineSettings: Partial<Settings> | undefined;
}

export const injectedSettings: Partial<Settings> = globalThis.tessalineSettings ?? {};
