// In a browser, metro.config.js replaces FlashList's own functions for measuring by this file. While a screen is
// covered, its elements aren't displayed and have no size. FlashList would treat its rows as empty, render all of them
// and lose the scroll position. So these functions return the last size instead.

import * as flashList from '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web';

const isDisplayed = (element: Element) => element.getClientRects().length > 0;

/** Returns a function that measures an element, or returns its last layout while it isn't displayed. */
function rememberLayouts<Options extends unknown[]>(measure: (element: Element, ...options: Options) => object) {
  const lastLayouts = new WeakMap<Element, object>();
  return (element: Element, ...options: Options) => {
    if (isDisplayed(element) || !lastLayouts.has(element)) lastLayouts.set(element, measure(element, ...options));
    return lastLayouts.get(element);
  };
}

export const areDimensionsNotEqual = flashList.areDimensionsNotEqual;
export const measureParentSize = rememberLayouts(flashList.measureParentSize);
export const measureFirstChildLayout = rememberLayouts(flashList.measureFirstChildLayout);

export const measureItemLayout: typeof flashList.measureItemLayout = (item, lastLayout) => {
  // FlashList's own function also returns 0 for `x` and `y`.
  if (lastLayout && !isDisplayed(item)) return { ...lastLayout, x: 0, y: 0 };
  return flashList.measureItemLayout(item, lastLayout);
};
