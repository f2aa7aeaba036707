import { Children, type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

type Props = { columnsFor: (width: number) => number; children: ReactNode };

/** Rows of equal cells, as many in each as the width allows; the last row keeps its empty places. */
export function GridComponent({ columnsFor, children }: Props) {
  const [measured, setMeasured] = useState(0);
  // Until it is measured, it most likely fills a page between its margins.
  const guessed = useWindowDimensions().width - 40;
  const columns = Math.max(1, columnsFor(measured || guessed));
  const cells = Children.toArray(children);
  const counted = (length: number) => Array.from({ length }, (_, place) => place);
  return (
    <View onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.width)} style={styles.grid}>
      {counted(Math.ceil(cells.length / columns)).map((row) => (
        <View key={row} style={styles.row}>
          {counted(columns).map((column) => (
            <View key={column} style={styles.cell}>
              {cells[row * columns + column]}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ grid: { gap: 10 }, row: { flexDirection: 'row', gap: 10 }, cell: { flex: 1 } });
