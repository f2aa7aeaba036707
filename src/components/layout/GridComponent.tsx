import { Children, type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

/** The usual margins of a page, left and right together. */
const PAGE_MARGINS = 40;

type Props = {
  getColumnCount: (gridWidth: number) => number;
  children: ReactNode;
};

/** Arranges its children in rows of equally wide cells. Empty cells fill up the last row. */
export function GridComponent({ getColumnCount, children }: Props) {
  const [measuredWidth, setMeasuredWidth] = useState(0);
  const estimatedWidth = useWindowDimensions().width - PAGE_MARGINS;
  const columnCount = Math.max(1, getColumnCount(measuredWidth || estimatedWidth));
  const cells = Children.toArray(children);
  const rowCount = Math.ceil(cells.length / columnCount);
  return (
    <View onLayout={({ nativeEvent }) => setMeasuredWidth(nativeEvent.layout.width)} style={styles.grid}>
      {createIndexes(rowCount).map((rowIndex) => (
        <View key={rowIndex} style={styles.row}>
          {createIndexes(columnCount).map((columnIndex) => (
            <View key={columnIndex} style={styles.cell}>
              {cells[rowIndex * columnCount + columnIndex]}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/** `createIndexes(3)` returns `[0, 1, 2]`. */
const createIndexes = (count: number) => Array.from({ length: count }, (_, index) => index);

const styles = StyleSheet.create({ grid: { gap: 10 }, row: { flexDirection: 'row', gap: 10 }, cell: { flex: 1 } });
