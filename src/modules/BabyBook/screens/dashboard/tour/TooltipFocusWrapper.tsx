/*
 * Lets a parent component point a tooltip at the wrapped children through a ref. `show` scrolls if
 * it has a scroll view, waits, and then measures the position until two measurements in a row
 * agree. Only then does the tooltip layer from the context get the position and the children.
 */
import {
  type ComponentRef,
  type ReactNode,
  type Ref,
  type RefObject,
  useContext,
  useEffect,
  useImperativeHandle,
  useRef,
} from 'react';
import { type ScrollView, useWindowDimensions, View } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useTimer } from '@/core/hooks/useTimer';
import { TooltipViewContext } from '@/core/layout/TooltipViewProvider';

export type TooltipRef = { show(): void; close(): void };

type Props = {
  ref?: Ref<TooltipRef>;
  renderTooltip: () => ReactNode;
  scrollRef?: RefObject<ComponentRef<typeof ScrollView> | null>;
  disableBackgroundExit?: boolean;
  children: ReactNode;
};

const scrollDurationMs = 250;
const measuringIntervalMs = 40;

/** Scrolls to the children and shows a tooltip that explains them. */
export function TooltipFocusWrapper({ ref, renderTooltip, scrollRef, disableBackgroundExit, children }: Props) {
  const tooltipLayer = useContext(TooltipViewContext);
  const viewRef = useRef<ComponentRef<typeof View>>(null);
  const timer = useTimer();
  const frameRef = useRef(0);
  const isFocused = useIsFocused();
  const { height: windowHeight } = useWindowDimensions();

  /** Measures until the position is stable, because a long scroll can take longer than `scrollDurationMs`. */
  const showWhenScrollingEnds = (previousY?: number) =>
    viewRef.current?.measureInWindow((x, y, width, height) => {
      // The first call has no `previousY`, so it takes at least two measurements. With y = 700,
      // 420, 420, the tooltip appears after the third.
      if (y !== previousY) {
        measureAgain(y);
        return;
      }
      tooltipLayer.show({
        renderTooltip,
        focusedComponent: () => children,
        layout: { x, y, width, height },
        config: { disableBackgroundExit },
      });
    });

  /** Waits for a new frame, because measuring the same frame twice would look like the end of the scroll. */
  const measureAgain = (previousY: number): void =>
    timer.start(measuringIntervalMs, () => {
      frameRef.current = requestAnimationFrame(() => showWhenScrollingEnds(previousY));
    });

  function scrollAndShowTooltip() {
    const scrollContent = scrollRef?.current?.getInnerViewRef();
    if (scrollContent) {
      viewRef.current?.measureLayout(scrollContent, (_x, y, _width, height) => {
        // Puts the bottom edge of the children near the middle of the window: with y = 1000, a
        // height of 100 and a window of 800, the target is 700. Children near the top would give a
        // negative target, hence the 0.
        const targetY = Math.max(0, y - windowHeight / 2 + height);
        scrollRef?.current?.scrollTo({ y: targetY, animated: true });
      });
    }
    timer.start(scrollDurationMs, () => showWhenScrollingEnds());
  }

  useImperativeHandle(ref, () => ({ show: scrollAndShowTooltip, close: () => tooltipLayer.close() }));

  useEffect(() => {
    if (!isFocused) return;
    // Runs when the screen loses focus or unmounts. The frame needs its own cancellation, because
    // the timer has already fired when the frame is pending.
    return () => {
      timer.stop();
      cancelAnimationFrame(frameRef.current);
      tooltipLayer.close();
    };
  }, [isFocused, timer, tooltipLayer]);

  return (
    <View ref={viewRef} collapsable={false}>
      {children}
    </View>
  );
}
