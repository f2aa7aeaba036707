import { type ComponentRef, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  type LayoutRectangle,
  type ScrollView,
  type ScrollViewProps,
  useWindowDimensions,
} from 'react-native';

import { useTimer } from '@/core/hooks/useTimer';

/** The floating button stands in for the payment methods while less than half of them are in sight. */
export function usePayButton() {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const tiles = useRef<LayoutRectangle>(undefined);
  const scrolledBy = useRef(0);
  const [payNowVisible, setVisible] = useState(false);
  const screen = useWindowDimensions();
  const checking = useTimer();
  const changing = useTimer();

  const show = (isVisible: boolean) => changing.start(100, () => setVisible(isVisible));
  const check = () =>
    checking.start(500, () => {
      if (tiles.current) show(tiles.current.y + tiles.current.height / 2 >= screen.height + scrolledBy.current);
    });

  const scrollProps = {
    ref: scroller,
    scrollEventThrottle: 16,
    onContentSizeChange() {
      // Further down it would take the page from under the patient's eyes.
      if (scrolledBy.current < 1) scroller.current?.scrollTo({ y: 0.5, animated: false });
      check();
    },
    onScroll({ nativeEvent: { layoutMeasurement, contentOffset, contentSize } }) {
      scrolledBy.current = contentOffset.y;
      if (!tiles.current) return;
      checking.stop();
      show(layoutMeasurement.height + contentOffset.y < contentSize.height - tiles.current.height / 2);
    },
  } satisfies ScrollViewProps & { ref: unknown };

  return {
    payNowVisible,
    scrollProps,
    onTilesLayout({ nativeEvent }: LayoutChangeEvent) {
      tiles.current = nativeEvent.layout;
      check();
    },
    scrollToTiles: () => scroller.current?.scrollTo({ y: (tiles.current?.y ?? 0) - 130, animated: true }),
  };
}
