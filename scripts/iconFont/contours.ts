export type Point = { x: number; y: number };

/** A place on the pen's way, and in which direction the pen passes it. */
type Stop = Point & { angle: number };

const quarter = Math.PI / 2;

const valueCounts: Record<string, number> = { M: 2, L: 2, H: 1, V: 1, A: 7, Z: 0 };

/** The outlines of what a round pen draws along an SVG path. They overlap, and each runs clockwise. */
export function contoursOf(path: string, penWidth: number, isFilled = false): Point[][] {
  const strokes = readPath(path);
  const outlines = strokes.map((stops) => around(stops, penWidth / 2));
  return isFilled ? [strokes.flat(), ...outlines] : outlines;
}

/** There on one side, back on the other, and in a half circle round each end. */
function around(stops: Stop[], distance: number): Point[] {
  const beside = ({ x, y, angle }: Stop, turn: number) => ({
    x: x + distance * Math.cos(angle + turn),
    y: y + distance * Math.sin(angle + turn),
  });
  const round = (end: Stop, from: number) =>
    [1, 2, 3, 4, 5, 6, 7].map((part) => beside(end, from + (part * quarter) / 4));
  return [
    ...stops.map((stop) => beside(stop, -quarter)),
    ...round(stops.at(-1) as Stop, -quarter),
    ...stops.toReversed().map((stop) => beside(stop, quarter)),
    ...round(stops[0] as Stop, quarter),
  ];
}

/** Each line and each arc of the path. */
function readPath(path: string): Stop[][] {
  const strokes: Stop[][] = [];
  let start: Point = { x: 0, y: 0 };
  let pen = start;
  for (const [, letter = '', text = ''] of path.matchAll(/([a-z])([^a-z]*)/gi)) {
    const command = letter.toUpperCase();
    const values = (text.match(/-?(\d*\.\d+|\d+)/g) ?? []).map(Number);
    do {
      const given = values.splice(0, valueCounts[command]);
      const next = command === 'Z' ? start : target(command, given, pen, letter !== command);
      if (command === 'M') start = next;
      else strokes.push(command === 'A' ? arc(pen, next, given) : line(pen, next));
      pen = next;
    } while (values.length);
  }
  return strokes;
}

function target(command: string, given: number[], pen: Point, isRelative: boolean): Point {
  const from = isRelative ? pen : { x: 0, y: 0 };
  const [first = 0, second = 0] = given.slice(-2);
  if (command === 'H') return { x: from.x + first, y: pen.y };
  if (command === 'V') return { x: pen.x, y: from.y + first };
  return { x: from.x + first, y: from.y + second };
}

function line(from: Point, to: Point): Stop[] {
  const angle = Math.atan2(to.y - from.y, to.x - from.x);
  return [from, to].map((point) => ({ ...point, angle }));
}

/** Of a circle; the other values are those of an SVG path. */
function arc(from: Point, to: Point, [given = 0, , , isLarge, isClockwise]: number[]): Stop[] {
  const half = Math.hypot(to.x - from.x, to.y - from.y) / 2;
  const radius = Math.max(given, half);
  const aside = (Math.sqrt(radius ** 2 - half ** 2) / half) * (isLarge === isClockwise ? -1 : 1);
  const centre = {
    x: (from.x + to.x - aside * (to.y - from.y)) / 2,
    y: (from.y + to.y + aside * (to.x - from.x)) / 2,
  };
  const first = Math.atan2(from.y - centre.y, from.x - centre.x);
  const last = Math.atan2(to.y - centre.y, to.x - centre.x);
  const way = isClockwise ? 1 : -1;
  const turn = (way * (last - first) + 4 * quarter) % (4 * quarter);
  const pieces = Math.ceil((8 * turn) / quarter);
  return Array.from({ length: pieces + 1 }, (_, piece) => {
    const angle = first + (way * turn * piece) / pieces;
    return {
      x: centre.x + radius * Math.cos(angle),
      y: centre.y + radius * Math.sin(angle),
      angle: angle + way * quarter,
    };
  });
}
