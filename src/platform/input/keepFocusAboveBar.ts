import type { LayoutChangeEvent } from 'react-native';

/**
 * The `onLayout` handler of a bar that covers the end of a page. Saves the height of the bar in a CSS variable. With
 * this variable, a rule in `public/index.html` keeps focused elements above the bar.
 */
export function keepFocusAboveBar({ nativeEvent }: LayoutChangeEvent): void {
  const { layout, target }: typeof nativeEvent & { target?: unknown } = nativeEvent;
  if (target instanceof HTMLElement) target.parentElement?.style.setProperty('--covered-below', `${layout.height}px`);
}
