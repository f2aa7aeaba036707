import type { Settings } from '@/core/settings';

declare global {
  /** Set by the page before the app's code runs, so that one build serves every address. */
  var tessalineSettings: Partial<Settings> | undefined;
}

export const injectedSettings: Partial<Settings> = globalThis.tessalineSettings ?? {};
