import { useNavigation } from '@react-navigation/native';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView, ScrollViewProps, View } from 'react-native';

import { useInFront } from '@/core/hooks/useInFront';
import { useKBScrollerForTextInput } from '@/core/hooks/useKBScrollerForTextInput';
import { onKeyboard } from '@/platform/keyboard';

import { BANNER_HEIGHT, LOW_BANNER_HEIGHT } from '../../components/FastResponseBanner';

type Box = ComponentRef<typeof View>;

/** How far the basket is scrolled, and the way to the section that its opener asked for. */
export function useBasketScroll() {
  const navigation = useNavigation();
  const scrollViewNode = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<Box>(null);
  const keyboard = useKBScrollerForTextInput({ scrollViewNode, offsetPadding: 24 });
  const [viewHeight, setViewHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [bottomHeight, setBottomHeight] = useState(144);
  const [isNearBottom, setIsNearBottom] = useState(false);
  const overflows = contentHeight + bottomHeight > viewHeight && viewHeight > 0;

  useEffect(() => onKeyboard((shown) => shown && setIsNearBottom(false)), []);

  const [wantedSection, wantedSectionRef] = useState<Box | null>(null);
  const isInFront = useInFront();
  useEffect(() => {
    if (!wantedSection || !content.current || !isInFront || !contentHeight) return;
    wantedSection.measureLayout(content.current, (_, y) => {
      scrollViewNode.current?.scrollTo({ y, animated: true });
      navigation.setParams({ prescriptionID: undefined } as never);
    });
  }, [wantedSection, isInFront, contentHeight, navigation]);

  const scrollProps: ScrollViewProps = {
    scrollEventThrottle: 16,
    onLayout({ nativeEvent }) {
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
    scrollProps: { ...scrollProps, ref: scrollViewNode },
    contentProps: {
      ref: content,
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => setContentHeight(nativeEvent.layout.height),
    },
    wantedSectionRef,
    onBottomLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      setBottomHeight(layout.height);
      keyboard.bottomNodeOnLayout(layout.height + LOW_BANNER_HEIGHT);
    },
    // Also for a basket that fits the screen, whose end the banner would hide.
    spacerHeight: bottomHeight + BANNER_HEIGHT,
    expandsBanner: !overflows || isNearBottom,
  };
}
