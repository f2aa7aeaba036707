import { useNavigation } from '@react-navigation/native';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

import type { FlashListProps, FlashListRef } from '@/components/layout/FlashList';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useKBScrollerForTextInput } from '@/core/hooks/useKBScrollerForTextInput';
import { onKeyboardChange } from '@/platform/input/keyboard';

import { BANNER_HEIGHT, LOW_BANNER_HEIGHT } from '../../components/FastResponseBanner';
import type { BasketRow } from './sectionParts';

type ScrollViewRef = ComponentRef<typeof ScrollView>;

const defaultBottomHeight = 144;

/**
 * Scrolls the basket to the row at `targetIndex`, unless `targetIndex` is -1. Expands the banner below the list while
 * the end of the list is visible.
 */
export function useBasketScroll(targetIndex: number) {
  const navigation = useNavigation();
  const scrollViewRef = useRef<ScrollViewRef>(null);
  const listRef = useRef<FlashListRef<BasketRow>>(null);
  const keyboardScroller = useKBScrollerForTextInput({ scrollViewNode: scrollViewRef, offsetPadding: 24 });
  const [listHeight, setListHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [bottomHeight, setBottomHeight] = useState(defaultBottomHeight);
  const [isNearEnd, setIsNearEnd] = useState(false);
  const isScrollable = listHeight > 0 && contentHeight - BANNER_HEIGHT > listHeight;

  useEffect(
    () =>
      onKeyboardChange((isShown) => {
        if (isShown) setIsNearEnd(false);
      }),
    [],
  );

  const isFocused = useIsFocused();
  const canScroll = isFocused && contentHeight > 0;
  useEffect(() => {
    const hasTarget = targetIndex >= 0;
    if (!hasTarget || !canScroll) return;
    void listRef.current?.scrollToIndex({ index: targetIndex, animated: true });
    // Remove the route param, so that the list scrolls only once.
    navigation.setParams({ prescriptionID: undefined } as never);
  }, [targetIndex, canScroll, navigation]);

  const listProps: Partial<FlashListProps<BasketRow>> = {
    scrollEventThrottle: 16,
    onContentSizeChange: (_, height) => setContentHeight(height),
    onLayout({ nativeEvent }) {
      // `getNativeScrollRef` returns the mounted scroll view, but the list package declares another return type.
      scrollViewRef.current = (listRef.current?.getNativeScrollRef() ?? null) as ScrollViewRef | null;
      setListHeight(nativeEvent.layout.height);
      keyboardScroller.scrollViewOnLayout();
    },
    onScroll(event) {
      keyboardScroller.onScroll(event);
      const { layoutMeasurement, contentOffset, contentSize } = event.nativeEvent;
      const visibleEnd = contentOffset.y + layoutMeasurement.height;
      setIsNearEnd(visibleEnd >= contentSize.height - BANNER_HEIGHT);
    },
  };

  return {
    listProps: { ...listProps, ref: listRef },
    onBottomLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      setBottomHeight(layout.height);
      keyboardScroller.bottomNodeOnLayout(layout.height + LOW_BANNER_HEIGHT);
    },
    /** Without this space, the banner would cover the last row. */
    spacerHeight: bottomHeight + BANNER_HEIGHT,
    isBannerExpanded: !isScrollable || isNearEnd,
  };
}
