import type { LayoutChangeEvent } from 'react-native';

/** For the layout of a bar over a page's end: what gets the focus then scrolls clear of it, by a rule in `public/index.html`. */
export function coversFocus({ nativeEvent }: LayoutChangeEvent): void {
  const { layout, target }: typeof nativeEvent & { target?: unknown } = nativeEvent;
  if (target instanceof HTMLElement) target.parentElement?.style.setProperty('--covered-below', `${layout.height}px`);
}
