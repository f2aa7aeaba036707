import { type ReactNode, useRef, useState } from 'react';
import { Animated, type GestureResponderEvent, type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { clamp } from '@/core/values';

import { Touchable } from '../buttons/Touchable';

type DraggableViewProps = {
  drawerBg?: string;
  /** How high the open drawer is; as high as its parent when 0. */
  finalDrawerHeight?: number;
  /** The drawer hangs from the top. */
  isInverseDirection?: boolean;
  /** How much of the closed drawer shows; its handle when missing. */
  initialDrawerSize?: number | false;
  /** A press on the handle opens and closes the drawer too. */
  shouldToggle?: boolean;
  /** Gets how far the drawer is open, from 0 to 1, while it is dragged. */
  onMoveChange?: (share: number) => void;
  onRelease?: (willOpen: boolean) => void;
  onInitialPositionReached?: () => void;
  onFinalPositionReached?: () => void;
  /** The content of the drawer, its handle, and a line between them. */
  renderDrawerView?: () => ReactNode;
  renderInitDrawerView?: () => ReactNode;
  renderDivider?: () => ReactNode;
};

/** A finger that moves less wants to press. */
const slack = 8;

/** A drawer over the whole of its parent, pulled out by its handle. Touches beside it reach what lies below. @unused */
export function DraggableView(props: DraggableViewProps) {
  const { drawerBg = 'white', finalDrawerHeight = 0, isInverseDirection = false, initialDrawerSize } = props;
  const [room, measureRoom] = useHeight();
  const [handle, measureHandle] = useHeight();
  const [isOpen, setIsOpen] = useState(false);
  const [progress] = useState(() => new Animated.Value(0));
  const touch = useRef({ from: 0, isDrag: false });

  const height = finalDrawerHeight || room;
  const way = Math.max(1, height - (initialDrawerSize || handle));
  const side = isInverseDirection ? -1 : 1;

  const settle = (willOpen: boolean) => {
    setIsOpen(willOpen);
    const reached = willOpen ? props.onFinalPositionReached : props.onInitialPositionReached;
    const motion = Animated.timing(progress, { toValue: willOpen ? 1 : 0, duration: 200, useNativeDriver: false });
    motion.start(({ finished }) => finished && reached?.());
  };
  const shareAt = ({ nativeEvent }: GestureResponderEvent) => {
    const pulled = (side * (touch.current.from - nativeEvent.pageY)) / way;
    return clamp((isOpen ? 1 : 0) + pulled, 0, 1);
  };
  const move = (event: GestureResponderEvent) => {
    const share = shareAt(event);
    progress.setValue(share);
    props.onMoveChange?.(share);
  };
  const letGo = (event: GestureResponderEvent) => {
    const willOpen = shareAt(event) > 0.5;
    props.onRelease?.(willOpen);
    settle(willOpen);
    // A browser takes the end of a drag by mouse for a press, too.
    setTimeout(() => {
      touch.current.isDrag = false;
    });
  };
  const toggle = () => {
    if (!touch.current.isDrag) settle(!isOpen);
  };

  const head = (
    <View
      onLayout={measureHandle}
      // Asked at the start of every touch; the answer leaves a mere press to the handle.
      onStartShouldSetResponderCapture={({ nativeEvent }) => {
        touch.current.from = nativeEvent.pageY;
        return false;
      }}
      onMoveShouldSetResponderCapture={({ nativeEvent }) => Math.abs(nativeEvent.pageY - touch.current.from) > slack}
      onResponderGrant={() => {
        touch.current.isDrag = true;
      }}
      onResponderMove={move}
      onResponderRelease={letGo}
      onResponderTerminate={letGo}
    >
      <Touchable aria-expanded={isOpen} onPress={props.shouldToggle ? toggle : undefined}>
        {props.renderInitDrawerView?.()}
      </Touchable>
    </View>
  );
  const divider = props.renderDivider && <View style={styles.divider}>{props.renderDivider()}</View>;
  const content = (
    <View aria-hidden={!isOpen} style={styles.content}>
      {props.renderDrawerView?.()}
    </View>
  );
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [side * way, 0] });

  return (
    <View style={styles.container} onLayout={measureRoom}>
      <Animated.View
        style={[
          styles.drawer,
          isInverseDirection ? styles.hanging : styles.standing,
          { height, backgroundColor: drawerBg, transform: [{ translateY }] },
        ]}
      >
        {head}
        {divider}
        {content}
      </Animated.View>
    </View>
  );
}

function useHeight() {
  const [height, setHeight] = useState(0);
  return [height, ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)] as const;
}

const styles = StyleSheet.create({
  container: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'box-none' },
  drawer: { position: 'absolute', left: 0, right: 0 },
  standing: { bottom: 0 },
  hanging: { top: 0, flexDirection: 'column-reverse' },
  divider: { height: 3, backgroundColor: '#E9E9E9' },
  content: { flex: 1 },
});
