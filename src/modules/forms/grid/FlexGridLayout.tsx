import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import {
  type Container,
  type FormLayout,
  type Gaps,
  type GridSettings,
  isLayoutList,
  type LayoutItemID,
  toLayoutObject,
} from './layout';
import { RaisableView } from './RaisableView';

type Props = GridSettings & {
  data: FormLayout;
  renderItem: (item: LayoutItemID) => ReactNode;
  /** Whether rows and columns grow to fill their parent. */
  shouldFlex?: boolean;
};

/** Renders a layout as rows of cells. Leaves out rows and cells without content. */
export const FlexGridLayout = (props: Props) => renderRows({ layout: props.data, grid: props });

const Row: Container = ({ style = styles.row, children }) => <RaisableView style={style}>{children}</RaisableView>;
const Column: Container = ({ style, children }) => <View style={style}>{children}</View>;
const Cell: Container = ({ style = styles.cell, children }) => <RaisableView style={style}>{children}</RaisableView>;
const Gap = ({ size }: { size?: number }) => (size ? <View style={{ width: size, height: size }} /> : null);

const resolveGaps = (gaps: Gaps, parentGaps?: Gaps): Gaps => ({
  rowGap: gaps.rowGap ?? gaps.gap ?? parentGaps?.rowGap,
  colGap: gaps.colGap ?? gaps.gap ?? parentGaps?.colGap,
});

type RowsOptions = {
  layout: FormLayout;
  grid: Props;
  /** For rows inside a cell: the gaps of the row that contains the cell. */
  parentGaps?: Gaps;
};

function renderRows({ layout, grid, parentGaps }: RowsOptions): ReactNode {
  const outerBlock = toLayoutObject(layout);
  const outerGaps = resolveGaps(outerBlock, parentGaps ?? resolveGaps(grid));
  const isInsideCell = parentGaps !== undefined;
  const isGrowing = isInsideCell || grid.shouldFlex;

  const renderRow = (rowLayout: FormLayout, rowIndex: number) => {
    const rowBlock = toLayoutObject(rowLayout);
    const gaps = resolveGaps(rowBlock, outerGaps);
    const RowContainer = rowBlock.renderRow ?? grid.renderRow ?? outerBlock.renderRow ?? Row;
    const CellContainer = rowBlock.renderCell ?? outerBlock.renderCell ?? grid.renderCell ?? Cell;
    const renderItem = rowBlock.renderItem ?? outerBlock.renderItem ?? grid.renderItem;

    const renderCell = (cellLayout: FormLayout, cellIndex: number) => {
      const { data, cellStyle } = toLayoutObject(cellLayout);
      const content = isLayoutList(data)
        ? renderRows({ layout: cellLayout, grid, parentGaps: gaps })
        : renderItem(data);
      if (!content) return [];
      return (
        <Fragment key={cellIndex}>
          {cellIndex > 0 && <Gap size={gaps.colGap} />}
          <CellContainer style={cellStyle}>{content}</CellContainer>
        </Fragment>
      );
    };
    const cellLayouts = isLayoutList(rowBlock.data) ? rowBlock.data : [rowLayout];
    const cells = cellLayouts.flatMap(renderCell);
    if (!cells.length) return [];
    return (
      <Fragment key={rowIndex}>
        {rowIndex > 0 && <Gap size={gaps.rowGap} />}
        <RowContainer style={isGrowing ? styles.growingRow : undefined}>{cells}</RowContainer>
      </Fragment>
    );
  };
  const rowLayouts = isLayoutList(outerBlock.data) ? outerBlock.data : [outerBlock.data];
  const rows = rowLayouts.flatMap(renderRow);
  if (!rows.length) return null;
  const ColumnContainer = outerBlock.renderColumn ?? grid.renderColumn ?? Column;
  return <ColumnContainer style={isGrowing ? styles.growingColumn : undefined}>{rows}</ColumnContainer>;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  growingRow: { flexDirection: 'row', flexGrow: 1 },
  growingColumn: { flexGrow: 1 },
  cell: { flex: 1 },
});
