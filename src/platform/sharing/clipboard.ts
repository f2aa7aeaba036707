/** Returns false if the browser or the phone denies access to the clipboard. */
export function copyText(text: string): Promise<boolean> {
  const { setStringAsync }: typeof import('expo-clipboard') = require('expo-clipboard');
  return setStringAsync(text).catch(() => false);
}
