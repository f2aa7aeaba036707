import { type ComponentRef, type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  TextInput,
} from 'react-native';

import { isKeyboardShown, onKeyboardChange } from '@/platform/input/keyboard';

type Options = {
  scrollViewNode: RefObject<ComponentRef<typeof ScrollView> | null>;
  /** The space to keep free below the text field. */
  offsetPadding?: number;
};

/**
 * Scrolls the focused text field into view, above the keyboard and above the "bottom node", such as a row of buttons
 * that covers the end of the scroll view.
 */
export function useKBScrollerForTextInput({ scrollViewNode, offsetPadding = 0 }: Options) {
  const scrollOffsetRef = useRef(0);
  const bottomNodeHeightRef = useRef(0);

  const scrollToFocusedField = () => {
    // Browsers have no `currentlyFocusedInput`. They scroll to the focused field automatically.
    const focusedField = isKeyboardShown() && TextInput.State.currentlyFocusedInput?.();
    if (!focusedField) return;
    const scrollView = scrollViewNode.current?.getNativeScrollRef();
    scrollView?.measureInWindow((_x, scrollViewTop, _width, scrollViewHeight) => {
      focusedField.measureInWindow((_fieldX, fieldTop, _fieldWidth, fieldHeight) => {
        const fieldBottom = fieldTop + fieldHeight + offsetPadding;
        const visibleBottom = scrollViewTop + scrollViewHeight - bottomNodeHeightRef.current;
        const hiddenHeight = fieldBottom - visibleBottom;
        if (hiddenHeight > 0) scrollViewNode.current?.scrollTo({ y: scrollOffsetRef.current + hiddenHeight });
      });
    });
  };
  const handleKeyboardChange = useEffectEvent(scrollToFocusedField);
  useEffect(() => onKeyboardChange(() => handleKeyboardChange()), []);

  return {
    scrollViewOnLayout: scrollToFocusedField,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      scrollOffsetRef.current = nativeEvent.contentOffset.y;
    },
    bottomNodeOnLayout(heightOrEvent: number | LayoutChangeEvent) {
      bottomNodeHeightRef.current =
        typeof heightOrEvent === 'number' ? heightOrEvent : heightOrEvent.nativeEvent.layout.height;
    },
  };
}
