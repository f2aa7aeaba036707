/*
 * Wraps `TopBarComponent` in a pressable area and turns the screen's options into props for the
 * bar. The caller decides through `isFloating` whether the bar leaves the normal layout. A
 * floating bar takes up no space, so the body must keep its start free, for example with
 * `TopBarBuffer`.
 */
import { Keyboard, Pressable, StyleSheet } from 'react-native';

import type { ScreenBarProps } from './PlainScreen.types';
import { renderSlot } from './Slot';
import { rightSideAdjust, TopBarComponent } from './TopBar';

/** The top bar of a `PlainScreen`. A tap outside its buttons closes the keyboard. */
export function ScreenBar({ isFloating, ...props }: ScreenBarProps & { isFloating: boolean }) {
  const { topBarContent, useCardish: hasCardStyle, adjustRightSide, headType = 'chevron' } = props;
  // If this is undefined, `TopBarComponent` falls back to its own nearly opaque white. A
  // `rootContainerStyle` from the caller wins over both.
  const defaultContainerStyle = hasCardStyle ? styles.transparent : undefined;

  const handleTap = () => {
    Keyboard.dismiss();
    props.touchableWithoutFeedbackOnPress?.();
  };

  // `accessible={false}` lets screen readers reach the title and the buttons separately, instead
  // of as one merged element.
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={handleTap} style={[styles.bar, isFloating && styles.floating]}>
      <TopBarComponent
        title={props.title}
        headType={headType}
        head={props.head}
        showHead={props.showHead}
        onPress={props.onPress}
        buttonProps={props.buttonProps}
        tailType={props.tailType}
        tail={props.tail}
        showTail={props.showTail}
        tailOnPress={props.tailOnPress}
        showNetworkStatus={props.showNetworkStatus}
        rootContainerStyle={props.rootContainerStyle ?? defaultContainerStyle}
        rightSideStyle={adjustRightSide === false ? undefined : rightSideAdjust}
      >
        {renderSlot(topBarContent)}
      </TopBarComponent>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { width: '100%', cursor: 'auto' },
  floating: { position: 'absolute', top: 0, zIndex: 100 },
  transparent: { backgroundColor: 'transparent' },
});
