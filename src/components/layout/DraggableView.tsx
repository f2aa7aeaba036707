import { type ReactNode, useRef, useState } from 'react';
import { Animated, type GestureResponderEvent, type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { clamp } from '@/core/values';

import { Touchable } from '../buttons/Touchable';

type DraggableViewProps = {
  drawerBg?: string;
  /** Height of the open drawer. With 0, the drawer is as high as its parent. */
  finalDrawerHeight?: number;
  /** Attaches the drawer to the top of its parent instead of the bottom. */
  isInverseDirection?: boolean;
  /** Visible height of the closed drawer. By default, only the handle is visible. */
  initialDrawerSize?: number | false;
  /** Whether a press on the handle also opens and closes the drawer. */
  shouldToggle?: boolean;
  /** Called during a drag with the open fraction of the drawer: 0 is closed, 1 is open. */
  onMoveChange?: (openFraction: number) => void;
  onRelease?: (willOpen: boolean) => void;
  onInitialPositionReached?: () => void;
  onFinalPositionReached?: () => void;
  renderDrawerView?: () => ReactNode;
  /** Renders the handle. */
  renderInitDrawerView?: () => ReactNode;
  renderDivider?: () => ReactNode;
};

/** A touch that moves by fewer points is a press, not a drag. */
const DRAG_THRESHOLD = 8;

/**
 * A drawer that the user pulls open by its handle. This component covers its parent, but touches outside the drawer
 * reach the views behind it. @unused
 */
export function DraggableView(props: DraggableViewProps) {
  const { drawerBg = 'white', finalDrawerHeight = 0, isInverseDirection = false, initialDrawerSize } = props;
  const [parentHeight, measureParent] = useMeasuredHeight();
  const [handleHeight, measureHandle] = useMeasuredHeight();
  const [isOpen, setIsOpen] = useState(false);
  const [animatedFraction] = useState(() => new Animated.Value(0));
  const touchRef = useRef({ startY: 0, isDrag: false });

  const openHeight = finalDrawerHeight || parentHeight;
  const closedHeight = initialDrawerSize || handleHeight;
  const maxDragDistance = Math.max(1, openHeight - closedHeight);
  const direction = isInverseDirection ? -1 : 1;

  const animateDrawer = (willOpen: boolean) => {
    setIsOpen(willOpen);
    const onPositionReached = willOpen ? props.onFinalPositionReached : props.onInitialPositionReached;
    const toValue = willOpen ? 1 : 0;
    const animation = Animated.timing(animatedFraction, { toValue, duration: 200, useNativeDriver: false });
    animation.start(({ finished }) => {
      if (finished) onPositionReached?.();
    });
  };

  const getOpenFraction = ({ nativeEvent }: GestureResponderEvent) => {
    const startFraction = isOpen ? 1 : 0;
    const dragDistance = direction * (touchRef.current.startY - nativeEvent.pageY);
    return clamp(startFraction + dragDistance / maxDragDistance, 0, 1);
  };

  const handleTouchStart = ({ nativeEvent }: GestureResponderEvent) => {
    touchRef.current.startY = nativeEvent.pageY;
    // Don't capture the touch yet, because it may be a press on the handle.
    return false;
  };
  const isDragMove = ({ nativeEvent }: GestureResponderEvent) =>
    Math.abs(nativeEvent.pageY - touchRef.current.startY) > DRAG_THRESHOLD;
  const handleDragStart = () => {
    touchRef.current.isDrag = true;
  };
  const handleDragMove = (event: GestureResponderEvent) => {
    const openFraction = getOpenFraction(event);
    animatedFraction.setValue(openFraction);
    props.onMoveChange?.(openFraction);
  };
  const handleDragEnd = (event: GestureResponderEvent) => {
    const willOpen = getOpenFraction(event) > 0.5;
    props.onRelease?.(willOpen);
    animateDrawer(willOpen);
    // At the end of a mouse drag, browsers also report a press. Reset `isDrag` only after this press, so that
    // `toggleDrawer` ignores it.
    setTimeout(() => {
      touchRef.current.isDrag = false;
    });
  };

  const toggleDrawer = () => {
    if (!touchRef.current.isDrag) animateDrawer(!isOpen);
  };

  const translateY = animatedFraction.interpolate({
    inputRange: [0, 1],
    outputRange: [direction * maxDragDistance, 0],
  });
  return (
    <View style={styles.container} onLayout={measureParent}>
      <Animated.View
        style={[
          styles.drawer,
          isInverseDirection ? styles.topDrawer : styles.bottomDrawer,
          { height: openHeight, backgroundColor: drawerBg, transform: [{ translateY }] },
        ]}
      >
        <View
          onLayout={measureHandle}
          onStartShouldSetResponderCapture={handleTouchStart}
          onMoveShouldSetResponderCapture={isDragMove}
          onResponderGrant={handleDragStart}
          onResponderMove={handleDragMove}
          onResponderRelease={handleDragEnd}
          onResponderTerminate={handleDragEnd}
        >
          <Touchable aria-expanded={isOpen} onPress={props.shouldToggle ? toggleDrawer : undefined}>
            {props.renderInitDrawerView?.()}
          </Touchable>
        </View>
        {props.renderDivider && <View style={styles.divider}>{props.renderDivider()}</View>}
        <View aria-hidden={!isOpen} style={styles.content}>
          {props.renderDrawerView?.()}
        </View>
      </Animated.View>
    </View>
  );
}

function useMeasuredHeight() {
  const [height, setHeight] = useState(0);
  const handleLayout = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
  return [height, handleLayout] as const;
}

const styles = StyleSheet.create({
  container: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'box-none' },
  drawer: { position: 'absolute', left: 0, right: 0 },
  bottomDrawer: { bottom: 0 },
  topDrawer: { top: 0, flexDirection: 'column-reverse' },
  divider: { height: 3, backgroundColor: '#E9E9E9' },
  content: { flex: 1 },
});
