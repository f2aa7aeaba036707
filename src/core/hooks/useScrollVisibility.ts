import { type ComponentRef, type RefObject, useMemo, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import { useScrolling } from './useScrolling';

/** By these a section of a scrolling page finds out whether it is in sight. */
export type ScrollVisibility = {
  /** The view whose box is the visible part of the page. */
  scrollRef?: RefObject<ComponentRef<typeof View> | null>;
  isScrollViewParentScrolling?: boolean;
  /** Changes with the size of the page's content. */
  dimensionKey?: string;
};

/** `scrollProps` go to the page's scroll view, `visibility` to its sections. */
export function useScrollVisibility() {
  const ref = useRef<ComponentRef<typeof ScrollView>>(null);
  const { scrolling, scrollProps } = useScrolling();
  const [dimensionKey, setDimensionKey] = useState('');
  const sight = useMemo(
    () => ({ scrollRef: ref, isScrollViewParentScrolling: scrolling, dimensionKey }) as ScrollVisibility,
    [scrolling, dimensionKey],
  );
  const onContentSizeChange = (width: number, height: number) => setDimensionKey(`${width}_${height}`);
  return { visibility: sight, scrollProps: { ...scrollProps, ref, onContentSizeChange } };
}
