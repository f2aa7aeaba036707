import { type ReactNode, useMemo, useState } from 'react';
import { type LayoutChangeEvent, PanResponder, StyleSheet, View } from 'react-native';

import { nearestTo, snapPointsGenerator } from './snapPoints';

/** Both sides, at the top, the middle and the bottom. */
const rows = [1, 2, 3].map(() => [true, true]);
const bottomRight = 5;

/** A finger that moves less wants to press. */
const slack = 8;

const nowhere = { x: 0, y: 0 };
const nothing = { width: 0, height: 0 };
const same = (one: typeof nothing, other: typeof nothing) => one.width === other.width && one.height === other.height;

/** Holds one small element that can be dragged to another side of the area. Touches beside it reach what lies below. */
export function SnapArea({ children }: { children: ReactNode }) {
  const [area, measureArea] = useSize();
  const [element, measureElement] = useSize();
  const [chosen, setChosen] = useState(bottomRight);
  const [dragged, setDragged] = useState(nowhere);

  const points = useMemo(
    () => snapPointsGenerator(area.width - element.width, area.height - element.height, rows),
    [area, element],
  );
  const place = points[chosen] ?? nowhere;

  const hand = useMemo(() => {
    const letGo = () => setDragged(nowhere);
    return PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.hypot(dx, dy) > slack,
      onPanResponderMove: (_, { dx, dy }) => setDragged({ x: dx, y: dy }),
      onPanResponderRelease: (_, { dx, dy }) => {
        setChosen(nearestTo({ x: place.x + dx, y: place.y + dy }, points));
        letGo();
      },
      onPanResponderTerminate: letGo,
    });
  }, [place, points]);

  return (
    <View style={styles.area} onLayout={measureArea}>
      <View
        {...hand.panHandlers}
        onLayout={measureElement}
        style={[styles.element, { left: place.x + dragged.x, top: place.y + dragged.y }]}
      >
        {children}
      </View>
    </View>
  );
}

function useSize() {
  const [size, setSize] = useState(nothing);
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize((known) => (same(known, layout) ? known : layout));
  return [size, measure] as const;
}

const styles = StyleSheet.create({
  area: { flex: 1, width: '100%', pointerEvents: 'box-none' },
  element: { position: 'absolute' },
});
