import type { LayoutChangeEvent } from 'react-native';

/** For a bar over a page's end: what gets the focus then scrolls clear of it, by a rule in `public/index.html`. */
export const coversFocus = {
  onLayout({ nativeEvent }: LayoutChangeEvent) {
    const { layout, target }: typeof nativeEvent & { target?: unknown } = nativeEvent;
    if (target instanceof HTMLElement) target.parentElement?.style.setProperty('--covered-below', `${layout.height}px`);
  },
};
