// In the build for browsers, metro.config.js replaces FlashList's functions for measuring with this file. While another
// screen covers a list, its rows have no size. FlashList would then render all rows and lose the scroll position. So
// these functions return the last size.

import * as flashList from '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web';

const isDisplayed = (element: Element) => element.getClientRects().length > 0;

/** Returns a wrapper for `measure`. While an element isn't displayed, the wrapper returns its last layout. */
function rememberLayouts<Options extends unknown[]>(measure: (element: Element, ...options: Options) => object) {
  const lastLayouts = new WeakMap<Element, object>();
  return (element: Element, ...options: Options) => {
    const needsMeasurement = isDisplayed(element) || !lastLayouts.has(element);
    if (needsMeasurement) lastLayouts.set(element, measure(element, ...options));
    return lastLayouts.get(element);
  };
}

export const areDimensionsNotEqual = flashList.areDimensionsNotEqual;
export const measureParentSize = rememberLayouts(flashList.measureParentSize);
export const measureFirstChildLayout = rememberLayouts(flashList.measureFirstChildLayout);

export const measureItemLayout: typeof flashList.measureItemLayout = (item, lastLayout) => {
  // `x` and `y` are 0, as in FlashList's own function.
  if (lastLayout && !isDisplayed(item)) return { ...lastLayout, x: 0, y: 0 };
  return flashList.measureItemLayout(item, lastLayout);
};
