// In a browser, metro.config.js hands this file to FlashList in place of its own measuring. A covered screen has no
// size there: its list would take every row for flat, draw all of them and lose its place.

import * as own from '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web';

const isLaidOut = (element: Element) => element.getClientRects().length > 0;

function remembered<Rest extends unknown[]>(measure: (element: Element, ...rest: Rest) => object) {
  const last = new WeakMap<Element, object>();
  return (element: Element, ...rest: Rest) => {
    if (isLaidOut(element) || !last.has(element)) last.set(element, measure(element, ...rest));
    return last.get(element);
  };
}

export const areDimensionsNotEqual = own.areDimensionsNotEqual;
export const measureParentSize = remembered(own.measureParentSize);
export const measureFirstChildLayout = remembered(own.measureFirstChildLayout);

export const measureItemLayout: typeof own.measureItemLayout = (item, known) =>
  known && !isLaidOut(item) ? { ...known, x: 0, y: 0 } : own.measureItemLayout(item, known);
