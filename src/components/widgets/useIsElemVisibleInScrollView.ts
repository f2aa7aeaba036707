import { type ComponentRef, useEffect, useReducer, useRef, useState } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';

/** Milliseconds to wait before a measurement, so that the layout has settled. */
const MEASUREMENT_DELAY = 90;

/** An element counts as visible if its top and at least this fraction of its height are visible. */
const MIN_VISIBLE_FRACTION = 0.3;

/**
 * Checks whether an element is visible in a scroll view. Attach `viewRef` to the element, and pass `toggle` to its
 * `onLayout`. `isSeen` is null until the element has been measured.
 */
export function useIsElemVisibleInScrollView({
  scrollRef,
  isScrollViewParentScrolling,
  dimensionKey,
}: ScrollVisibility) {
  const viewRef = useRef<ComponentRef<typeof View>>(null);
  const [isVisible, setIsVisible] = useState<boolean | null>(null);
  // Ignore layouts without a height. In browsers, elements of a covered screen have no height and can't be measured.
  const [layoutCount, handleLayout] = useReducer(
    (count: number, { nativeEvent }: LayoutChangeEvent) => (nativeEvent.layout.height ? count + 1 : count),
    0,
  );

  // Check the element again when the scroll view starts or stops scrolling, and when the layout changes.
  useEffect(() => {
    let isOutdated = false;
    const timer = setTimeout(() => {
      const element = viewRef.current;
      const scrollView = scrollRef?.current;
      if (!element || !scrollView) return;
      element.measureInWindow((_left, top, _width, height) => {
        scrollView.measureInWindow((_scrollLeft, scrollTop, _scrollWidth, scrollHeight) => {
          // Keep the previous result while another screen covers the scroll view.
          const isCovered = !scrollHeight;
          if (isOutdated || isCovered) return;
          const minVisibleBottom = top + MIN_VISIBLE_FRACTION * height;
          setIsVisible(height > 0 && top >= scrollTop && minVisibleBottom <= scrollTop + scrollHeight);
        });
      });
    }, MEASUREMENT_DELAY);
    return () => {
      isOutdated = true;
      clearTimeout(timer);
    };
  }, [scrollRef, isScrollViewParentScrolling, dimensionKey, layoutCount]);

  return { viewRef, isSeen: isVisible, toggle: handleLayout };
}
