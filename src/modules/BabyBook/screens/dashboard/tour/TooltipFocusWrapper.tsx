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

const scrollTime = 250;
const secondLook = 40;

/** Scrolls its content into view and has the app explain it. */
export function TooltipFocusWrapper({ ref, renderTooltip, scrollRef, disableBackgroundExit, children }: Props) {
  const host = useContext(TooltipViewContext);
  const view = useRef<ComponentRef<typeof View>>(null);
  const timer = useTimer();
  const frame = useRef(0);
  const isFocused = useIsFocused();
  const { height: windowHeight } = useWindowDimensions();

  // A long way takes longer than the scroll time, so the content has to be seen standing still.
  const explain = (lastY?: number) =>
    view.current?.measureInWindow((x, y, width, height) => {
      if (y !== lastY) return lookAgain(y);
      const layout = { x, y, width, height };
      host.show({ renderTooltip, focusedComponent: () => children, layout, config: { disableBackgroundExit } });
    });

  // On a busy phone no frame may have been drawn since the last look, and a moving page would seem to rest.
  const lookAgain = (lastY: number): void =>
    timer.start(secondLook, () => {
      frame.current = requestAnimationFrame(() => explain(lastY));
    });

  function show() {
    const content = scrollRef?.current?.getInnerViewRef();
    if (content)
      view.current?.measureLayout(content, (_x, y, _width, height) =>
        scrollRef?.current?.scrollTo({ y: Math.max(0, y - windowHeight / 2 + height), animated: true }),
      );
    timer.start(scrollTime, explain);
  }

  useImperativeHandle(ref, () => ({ show, close: () => host.close() }));

  useEffect(() => {
    if (!isFocused) return;
    return () => {
      timer.stop();
      cancelAnimationFrame(frame.current);
      host.close();
    };
  }, [isFocused, timer, host]);

  return (
    <View ref={view} collapsable={false}>
      {children}
    </View>
  );
}
