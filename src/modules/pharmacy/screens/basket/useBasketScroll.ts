import { useNavigation } from '@react-navigation/native';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

import type { FlashListProps, FlashListRef } from '@/components/layout/FlashList';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useKBScrollerForTextInput } from '@/core/hooks/useKBScrollerForTextInput';
import { onKeyboardChange } from '@/platform/input/keyboard';

import { BANNER_HEIGHT, LOW_BANNER_HEIGHT } from '../../components/FastResponseBanner';
import type { Row } from './sectionFrame';

/** How far the basket is scrolled, and the way to the row that its opener asked for (-1 for none). */
export function useBasketScroll(wantedRow: number) {
  const navigation = useNavigation();
  const scrollViewNode = useRef<ComponentRef<typeof ScrollView>>(null);
  const list = useRef<FlashListRef<Row>>(null);
  const keyboard = useKBScrollerForTextInput({ scrollViewNode, offsetPadding: 24 });
  const [viewHeight, setViewHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [bottomHeight, setBottomHeight] = useState(144);
  const [isNearBottom, setIsNearBottom] = useState(false);
  const overflows = contentHeight - BANNER_HEIGHT > viewHeight && viewHeight > 0;

  useEffect(() => onKeyboardChange((shown) => shown && setIsNearBottom(false)), []);

  const isFocused = useIsFocused();
  const canScroll = isFocused && contentHeight > 0;
  useEffect(() => {
    if (wantedRow < 0 || !canScroll) return;
    void list.current?.scrollToIndex({ index: wantedRow, animated: true });
    navigation.setParams({ prescriptionID: undefined } as never);
  }, [wantedRow, canScroll, navigation]);

  const listProps: Partial<FlashListProps<Row>> = {
    scrollEventThrottle: 16,
    onContentSizeChange: (_, height) => setContentHeight(height),
    onLayout({ nativeEvent }) {
      // The package's types name the component where they mean its handle.
      scrollViewNode.current = (list.current?.getNativeScrollRef() ?? null) as ComponentRef<typeof ScrollView> | null;
      setViewHeight(nativeEvent.layout.height);
      keyboard.scrollViewOnLayout();
    },
    onScroll(event) {
      keyboard.onScroll(event);
      const { layoutMeasurement, contentOffset, contentSize } = event.nativeEvent;
      setIsNearBottom(layoutMeasurement.height + contentOffset.y >= contentSize.height - BANNER_HEIGHT);
    },
  };

  return {
    listProps: { ...listProps, ref: list },
    onBottomLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      setBottomHeight(layout.height);
      keyboard.bottomNodeOnLayout(layout.height + LOW_BANNER_HEIGHT);
    },
    // Also for a basket that fits the screen, whose end the banner would hide.
    spacerHeight: bottomHeight + BANNER_HEIGHT,
    expandsBanner: !overflows || isNearBottom,
  };
}
