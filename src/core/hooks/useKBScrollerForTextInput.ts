import { type ComponentRef, type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  TextInput,
} from 'react-native';

import { isKeyboardShown, onKeyboardChange } from '@/platform/input/keyboard';

type Options = { scrollViewNode: RefObject<ComponentRef<typeof ScrollView> | null>; offsetPadding?: number };

/** Keeps the field in which somebody writes above the keyboard, and above what covers the end of the scroll view. */
export function useKBScrollerForTextInput({ scrollViewNode, offsetPadding = 0 }: Options) {
  const scrolled = useRef(0);
  const covered = useRef(0);

  const reveal = () => {
    // A browser doesn't name the field: it scrolls there by itself.
    const field = isKeyboardShown() && TextInput.State.currentlyFocusedInput?.();
    if (!field) return;
    scrollViewNode.current?.getNativeScrollRef()?.measureInWindow((_x, top, _width, height) =>
      field.measureInWindow((_fieldX, fieldTop, _fieldWidth, fieldHeight) => {
        const hidden = fieldTop + fieldHeight + offsetPadding - (top + height - covered.current);
        if (hidden > 0) scrollViewNode.current?.scrollTo({ y: scrolled.current + hidden });
      }),
    );
  };
  const onChange = useEffectEvent(reveal);
  useEffect(() => onKeyboardChange(() => onChange()), []);

  return {
    scrollViewOnLayout: reveal,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      scrolled.current = nativeEvent.contentOffset.y;
    },
    bottomNodeOnLayout(area: number | LayoutChangeEvent) {
      covered.current = typeof area === 'number' ? area : area.nativeEvent.layout.height;
    },
  };
}
