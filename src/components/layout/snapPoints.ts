export type Point = { x: number; y: number };

/** Says for each column whether the row has a point there. */
type Row = readonly boolean[];

/**
 * Returns the points of a grid that fills an area. `[[true, false]]` is a grid with one row, two columns, and a point
 * only in the first column. The `mode` determines the positions:
 * - "edge": the outer points are on the edges of the area.
 * - "around": each point is in the centre of its cell.
 * - Any other mode: like "around", but with an empty column on the right and an empty row at the bottom.
 */
export function snapPointsGenerator(
  width: number,
  height: number,
  rows: readonly (Row | undefined)[] = [],
  mode: string = 'edge',
): Point[] {
  return rows.flatMap((row = [], rowIndex) => {
    const y = getPosition({ index: rowIndex, count: rows.length, length: height, mode });
    const points = row.map((hasPoint, columnIndex) => {
      const x = getPosition({ index: columnIndex, count: row.length, length: width, mode });
      return hasPoint ? { x, y } : undefined;
    });
    return points.filter((point) => point !== undefined);
  });
}

type PositionOptions = { index: number; count: number; length: number; mode: string };

/** Returns the x of a column or the y of a row. `length` is the width or height of the whole area. */
function getPosition({ index, count, length, mode }: PositionOptions): number {
  if (mode === 'edge') return count > 1 ? (length / (count - 1)) * index : 0;
  const cellCount = mode === 'around' ? count : count + 1;
  const cellLength = length / cellCount;
  return cellLength * (index + 0.5);
}

export function findNearestIndex(target: Point, points: readonly Point[]): number {
  const distances = points.map((point) => Math.hypot(point.x - target.x, point.y - target.y));
  return distances.indexOf(Math.min(...distances));
}
