import { type ComponentRef, type RefObject, useMemo, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import { useScrolling } from './useScrolling';

/** Props that let a section of a scroll view detect whether it is visible. */
export type ScrollVisibility = {
  /** The scroll view, or another view with the same size and position. */
  scrollRef?: RefObject<ComponentRef<typeof View> | null>;
  isScrollViewParentScrolling?: boolean;
  /** When this key changes, the sections check again whether they are visible. */
  dimensionKey?: string;
};

/**
 * Lets the sections of a scroll view detect whether they are visible. Pass `scrollProps` to the scroll view, and
 * `sectionProps` to each section.
 */
export function useScrollVisibility() {
  const scrollRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const { isScrolling, scrollProps } = useScrolling();
  const [dimensionKey, setDimensionKey] = useState('');
  const sectionProps = useMemo(
    () => ({ scrollRef, isScrollViewParentScrolling: isScrolling, dimensionKey }) as ScrollVisibility,
    [isScrolling, dimensionKey],
  );
  // A new size can move the sections, so they must check again whether they are visible.
  const onContentSizeChange = (width: number, height: number) => setDimensionKey(`${width}_${height}`);
  return { sectionProps, scrollProps: { ...scrollProps, ref: scrollRef, onContentSizeChange } };
}
