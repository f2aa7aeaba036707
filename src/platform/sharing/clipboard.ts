/** Puts a text on the clipboard. False where the system refuses. */
export function copyText(text: string): Promise<boolean> {
  const { setStringAsync }: typeof import('expo-clipboard') = require('expo-clipboard');
  return setStringAsync(text).catch(() => false);
}
