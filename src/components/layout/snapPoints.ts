export type Point = { x: number; y: number };

/** Which places of a row are meant; the others only take room. */
type Row = readonly boolean[];

/**
 * Spreads rows of points over an area. "edge" runs from edge to edge; "around" takes the centres of equal parts.
 */
export function snapPointsGenerator(
  width: number,
  height: number,
  rows: readonly (Row | undefined)[] = [],
  mode: string = 'edge',
): Point[] {
  const placeRow = spread(height, rows.length, mode);
  return rows.flatMap((row = [], rowIndex) => {
    const placeCell = spread(width, row.length, mode);
    const points = row.map((isMeant, index) => isMeant && { x: placeCell(index), y: placeRow(rowIndex) });
    return points.filter((point) => point !== false);
  });
}

function spread(length: number, count: number, mode: string): (index: number) => number {
  if (mode === 'edge') return (index) => (count > 1 ? (length / (count - 1)) * index : 0);
  const step = length / (mode === 'around' ? count : count + 1);
  return (index) => step * (index + 0.5);
}

/** The place in the list of the point that lies nearest. */
export function nearestTo({ x, y }: Point, points: readonly Point[]): number {
  const distances = points.map((point) => Math.hypot(point.x - x, point.y - y));
  return distances.indexOf(Math.min(...distances));
}
