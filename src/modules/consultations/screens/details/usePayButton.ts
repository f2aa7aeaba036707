import { type ComponentRef, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  type LayoutRectangle,
  type ScrollView,
  type ScrollViewProps,
  useWindowDimensions,
} from 'react-native';

import { useTimer } from '@/core/hooks/useTimer';

/** Debounce delays. */
const layoutDelayMs = 500;
const visibilityDelayMs = 100;
/** The space above the payment methods after the "Pay Now" button has scrolled to them. */
const spaceAbovePaymentMethods = 130;

/**
 * The "Pay Now" button scrolls to the payment methods. The button is visible until half of them are in the viewport.
 */
export function usePayButton() {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const paymentMethodsRef = useRef<LayoutRectangle>(undefined);
  const scrollOffsetRef = useRef(0);
  const [isPayButtonVisible, setIsPayButtonVisible] = useState(false);
  const { height: windowHeight } = useWindowDimensions();
  const layoutTimer = useTimer();
  const visibilityTimer = useTimer();

  const updateVisibility = (isVisible: boolean) =>
    visibilityTimer.start(visibilityDelayMs, () => setIsPayButtonVisible(isVisible));

  const updateAfterLayout = () =>
    layoutTimer.start(layoutDelayMs, () => {
      const paymentMethods = paymentMethodsRef.current;
      if (!paymentMethods) return;
      const middleOfPaymentMethods = paymentMethods.y + paymentMethods.height / 2;
      const viewportBottom = scrollOffsetRef.current + windowHeight;
      updateVisibility(middleOfPaymentMethods >= viewportBottom);
    });

  const scrollProps = {
    ref: scrollViewRef,
    scrollEventThrottle: 16,
    onContentSizeChange() {
      // A tiny scroll triggers `onScroll`, which shows or hides the "Pay Now" button. If the patient has scrolled down,
      // don't scroll, because the page would jump to the top.
      const isAtTop = scrollOffsetRef.current < 1;
      if (isAtTop) scrollViewRef.current?.scrollTo({ y: 0.5, animated: false });
      updateAfterLayout();
    },
    onScroll({ nativeEvent: { layoutMeasurement, contentOffset, contentSize } }) {
      scrollOffsetRef.current = contentOffset.y;
      const paymentMethods = paymentMethodsRef.current;
      if (!paymentMethods) return;
      layoutTimer.stop();
      // The payment methods are at the end of the content.
      const middleOfPaymentMethods = contentSize.height - paymentMethods.height / 2;
      const viewportBottom = contentOffset.y + layoutMeasurement.height;
      updateVisibility(viewportBottom < middleOfPaymentMethods);
    },
  } satisfies ScrollViewProps & { ref: unknown };

  const handlePaymentMethodsLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    paymentMethodsRef.current = nativeEvent.layout;
    updateAfterLayout();
  };
  const scrollToPaymentMethods = () => {
    const paymentMethodsTop = paymentMethodsRef.current?.y ?? 0;
    scrollViewRef.current?.scrollTo({ y: paymentMethodsTop - spaceAbovePaymentMethods, animated: true });
  };
  return { isPayButtonVisible, scrollProps, handlePaymentMethodsLayout, scrollToPaymentMethods };
}
