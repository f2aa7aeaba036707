import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Liftable } from './Liftable';
import {
  type Container,
  type FormLayout,
  type Gaps,
  type GridSettings,
  isList,
  type LayoutItem,
  unpack,
} from './order';

type Props = GridSettings & {
  data: FormLayout;
  renderItem: (leaf: LayoutItem) => ReactNode;
  /** Rows and columns grow to fill their parent. */
  shouldFlex?: boolean;
};

/** Draws a nested order as rows of cells. What draws nothing leaves neither a cell nor a row. */
export const FlexGridLayout = (grid: Props) => drawRows(grid.data, grid);

const Row: Container = ({ style = styles.row, children }) => <Liftable style={style}>{children}</Liftable>;
const Column: Container = ({ style, children }) => <View style={style}>{children}</View>;
const Cell: Container = ({ style = styles.cell, children }) => <Liftable style={style}>{children}</Liftable>;
const Gap = ({ size }: { size?: number }) => (size ? <View style={{ width: size, height: size }} /> : null);

const gapsOf = (own: Gaps, inherited?: Gaps): Gaps => ({
  rowGap: own.rowGap ?? own.gap ?? inherited?.rowGap,
  colGap: own.colGap ?? own.gap ?? inherited?.colGap,
});

/** `holder` has the gaps of the row in whose cell this list stands. */
function drawRows(order: FormLayout, grid: Props, holder?: Gaps): ReactNode {
  const list = unpack(order);
  const listGaps = gapsOf(list, holder ?? gapsOf(grid));
  const grows = Boolean(holder || grid.shouldFlex);

  const rows = (isList(list.data) ? list.data : [list.data]).flatMap((entry, place) => {
    const row = unpack(entry);
    const gaps = gapsOf(row, listGaps);
    const RowBox = row.renderRow ?? grid.renderRow ?? list.renderRow ?? Row;
    const CellBox = row.renderCell ?? list.renderCell ?? grid.renderCell ?? Cell;
    const drawLeaf = row.renderItem ?? list.renderItem ?? grid.renderItem;

    const cells = (isList(row.data) ? row.data : [entry]).flatMap((cell, column) => {
      const { data, cellStyle } = unpack(cell);
      const content = isList(data) ? drawRows(cell, grid, gaps) : drawLeaf(data);
      if (!content) return [];
      return (
        // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place
        <Fragment key={column}>
          {column > 0 && <Gap size={gaps.colGap} />}
          <CellBox style={cellStyle}>{content}</CellBox>
        </Fragment>
      );
    });
    if (!cells.length) return [];
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: so is a row
      <Fragment key={place}>
        {place > 0 && <Gap size={gaps.rowGap} />}
        <RowBox style={grows ? styles.growingRow : undefined}>{cells}</RowBox>
      </Fragment>
    );
  });

  const ColumnBox = list.renderColumn ?? grid.renderColumn ?? Column;
  return rows.length ? <ColumnBox style={grows ? styles.growing : undefined}>{rows}</ColumnBox> : null;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  growingRow: { flexDirection: 'row', flexGrow: 1 },
  growing: { flexGrow: 1 },
  cell: { flex: 1 },
});
