import type { Settings } from '@/core/settings';

declare global {
  /**
   * The page's script "settings.js" sets this variable before the app loads, so the same build works on every server.
   */
  var tessalineSettings: Partial<Settings> | undefined;
}

export const injectedSettings: Partial<Settings> = globalThis.tessalineSettings ?? {};
