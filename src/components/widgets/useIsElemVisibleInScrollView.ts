import { type ComponentRef, useEffect, useReducer, useRef, useState } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';

/**
 * Whether an element of a scrolling page is in sight: its top edge and at least the upper 30 % of it.
 * It is measured a moment after the page has opened, begun or ended to scroll, or changed its size.
 */
export function useIsElemVisibleInScrollView({
  scrollRef,
  isScrollViewParentScrolling,
  dimensionKey,
}: ScrollVisibility) {
  const viewRef = useRef<ComponentRef<typeof View>>(null);
  const [isSeen, setIsSeen] = useState<boolean | null>(null);
  // On a covered page, which has no size in a browser, there is nothing to measure.
  const [turn, toggle] = useReducer(
    (count: number, { nativeEvent }: LayoutChangeEvent) => (nativeEvent.layout.height ? count + 1 : count),
    0,
  );

  // Each of them calls for a new measurement.
  useEffect(() => {
    let isOld = false;
    const timer = setTimeout(() => {
      const [element, area] = [viewRef.current, scrollRef?.current];
      if (!element || !area) return;
      element.measureInWindow((_left, top, _width, height) => {
        area.measureInWindow((_areaLeft, areaTop, _areaWidth, areaHeight) => {
          // Nothing on a covered page has a size: what was seen of it still holds when it comes back.
          if (isOld || !areaHeight) return;
          setIsSeen(height > 0 && top >= areaTop && top + 0.3 * height <= areaTop + areaHeight);
        });
      });
    }, 90);
    return () => {
      isOld = true;
      clearTimeout(timer);
    };
  }, [scrollRef, isScrollViewParentScrolling, dimensionKey, turn]);

  return { viewRef, isSeen, toggle };
}
