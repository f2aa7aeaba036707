import { Keyboard, Pressable, StyleSheet } from 'react-native';

import type { ScreenBarProps } from './PlainScreen.types';
import { renderSlot } from './Slot';
import { rightSideAdjust, TopBarComponent } from './TopBar';

/** The top bar of a screen's frame. A tap beside its buttons closes the keyboard. */
export function ScreenBar({ floats, ...props }: ScreenBarProps & { floats: boolean }) {
  const { topBarContent, useCardish, adjustRightSide, touchableWithoutFeedbackOnPress: afterTap } = props;
  const { title, headType = 'chevron', head, showHead, onPress, buttonProps } = props;
  const { tailType, tail, showTail, tailOnPress, showNetworkStatus } = props;

  const tap = () => {
    Keyboard.dismiss();
    afterTap?.();
  };

  return (
    <Pressable accessible={false} tabIndex={-1} onPress={tap} style={[styles.bar, floats && styles.floating]}>
      <TopBarComponent
        {...{ title, headType, head, showHead, onPress, buttonProps }}
        {...{ tailType, tail, showTail, tailOnPress, showNetworkStatus }}
        rootContainerStyle={props.rootContainerStyle ?? (useCardish ? styles.clear : undefined)}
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
  clear: { backgroundColor: 'transparent' },
});
