/*
 * Keeps an element at one of six snap points and lets the user drag it to another. The measured
 * sizes of the area and the element determine the points. During a drag, an offset is added to the
 * current point; on release, the nearest point becomes the current one and the offset returns to
 * zero.
 */
import { type ReactNode, useMemo, useState } from 'react';
import { type LayoutChangeEvent, PanResponder, StyleSheet, View } from 'react-native';

import { findNearestIndex, snapPointsGenerator } from './snapPoints';

/** Three snap points on the left edge, and three on the right edge. */
const snapRows = [
  [true, true],
  [true, true],
  [true, true],
];
/**
 * The points are listed row by row, so the last of three rows with two columns has the indexes 4
 * and 5.
 */
const BOTTOM_RIGHT_INDEX = 5;

/** A touch that moves by fewer points is a press, not a drag. */
const DRAG_THRESHOLD = 8;

const origin = { x: 0, y: 0 };
const emptySize = { width: 0, height: 0 };

/**
 * Contains one small element that the user can drag to another edge. Touches outside the element reach the views behind
 * the area.
 */
export function SnapArea({ children }: { children: ReactNode }) {
  const [areaSize, measureArea] = useMeasuredSize();
  const [elementSize, measureElement] = useMeasuredSize();
  const [snapPointIndex, setSnapPointIndex] = useState(BOTTOM_RIGHT_INDEX);
  const [dragOffset, setDragOffset] = useState(origin);

  const snapPoints = useMemo(() => {
    // A point is the position of the element's top left corner, so the element's size is
    // subtracted to keep it inside. With an area 300 wide and an element 60 wide, x is 0 or 240.
    const maxX = areaSize.width - elementSize.width;
    const maxY = areaSize.height - elementSize.height;
    return snapPointsGenerator(maxX, maxY, snapRows);
  }, [areaSize, elementSize]);
  const snapPoint = snapPoints[snapPointIndex] ?? origin;

  // The handlers read `snapPoint` and `snapPoints`, so they must be created again when either
  // changes. Otherwise a release would be calculated from an old position.
  const panResponder = useMemo(() => {
    const resetDragOffset = () => setDragOffset(origin);
    return PanResponder.create({
      // A move by (5, 6) is about 7.8 points long and still a press, while (6, 6) is about 8.5 and
      // starts a drag.
      onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.hypot(dx, dy) > DRAG_THRESHOLD,
      onPanResponderMove: (_, { dx, dy }) => setDragOffset({ x: dx, y: dy }),
      onPanResponderRelease: (_, { dx, dy }) => {
        const releasePoint = { x: snapPoint.x + dx, y: snapPoint.y + dy };
        setSnapPointIndex(findNearestIndex(releasePoint, snapPoints));
        // `dx` and `dy` are already part of the new snap point's choice. If the offset stayed, the
        // element would rest beside its point.
        resetDragOffset();
      },
      onPanResponderTerminate: resetDragOffset,
    });
  }, [snapPoint, snapPoints]);

  return (
    <View style={styles.area} onLayout={measureArea}>
      <View
        {...panResponder.panHandlers}
        onLayout={measureElement}
        style={[styles.element, { left: snapPoint.x + dragOffset.x, top: snapPoint.y + dragOffset.y }]}
      >
        {children}
      </View>
    </View>
  );
}

function useMeasuredSize() {
  const [size, setSize] = useState(emptySize);
  const handleLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize((previousSize) => {
      const isSameSize = previousSize.width === layout.width && previousSize.height === layout.height;
      // Returning the previous object lets React skip the update, and the memoized snap points and
      // handlers stay valid.
      return isSameSize ? previousSize : layout;
    });
  return [size, handleLayout] as const;
}

const styles = StyleSheet.create({
  area: { flex: 1, width: '100%', pointerEvents: 'box-none' },
  element: { position: 'absolute' },
});
