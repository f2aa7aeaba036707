export type Point = { x: number; y: number };

/** A point on a path. `angle` is the direction of the path at this point, in radians. */
type PathPoint = Point & { angle: number };

type PenOptions = {
  penWidth: number;
  /** Also fills the inside of the path. The path must be closed and run clockwise. */
  isFilled?: boolean;
};

const quarterTurn = Math.PI / 2;
const halfTurn = 2 * quarterTurn;
const fullTurn = 4 * quarterTurn;
const stepsPerQuarterTurn = 8;

/** The number of values of each SVG path command. */
const valueCounts: Record<string, number> = { M: 2, L: 2, H: 1, V: 1, A: 7, Z: 0 };

/**
 * Draws an SVG path with a round pen. Returns an outline for each line or arc of the path. All outlines run clockwise,
 * because overlaps of outlines with different directions would become holes.
 */
export function createContours(path: string, { penWidth, isFilled = false }: PenOptions): Point[][] {
  const segments = parsePath(path);
  const outlines = segments.map((segment) => createStrokeOutline(segment, penWidth / 2));
  return isFilled ? [segments.flat(), ...outlines] : outlines;
}

/** Returns the outline of the stroke that the pen draws along a line or an arc. The outline runs clockwise. */
function createStrokeOutline(segment: PathPoint[], penRadius: number): Point[] {
  /** Returns a point on the edge of the round pen. `turn` is the angle from the path's direction to this point. */
  const getPenEdgePoint = ({ x, y, angle }: PathPoint, turn: number) => ({
    x: x + penRadius * Math.cos(angle + turn),
    y: y + penRadius * Math.sin(angle + turn),
  });
  // In SVG, y increases downwards, so positive angles are clockwise.
  const leftTurn = -quarterTurn;
  const rightTurn = quarterTurn;
  /** Returns the round end of the stroke, without the two points that also belong to the sides of the stroke. */
  const createRoundEnd = (centre: PathPoint, { startTurn }: { startTurn: number }) => {
    const turnPerStep = halfTurn / 8;
    return [1, 2, 3, 4, 5, 6, 7].map((step) => getPenEdgePoint(centre, startTurn + step * turnPerStep));
  };
  const start = segment[0] as PathPoint;
  const end = segment.at(-1) as PathPoint;

  const alongLeftSide = segment.map((point) => getPenEdgePoint(point, leftTurn));
  const aroundEndToRightSide = createRoundEnd(end, { startTurn: leftTurn });
  const backAlongRightSide = segment.toReversed().map((point) => getPenEdgePoint(point, rightTurn));
  const aroundStartToLeftSide = createRoundEnd(start, { startTurn: rightTurn });
  return [...alongLeftSide, ...aroundEndToRightSide, ...backAlongRightSide, ...aroundStartToLeftSide];
}

/** Returns the segments of an SVG path. A segment is a line or an arc, and consists of points. */
function parsePath(path: string): PathPoint[][] {
  const segments: PathPoint[][] = [];
  let subpathStart: Point = { x: 0, y: 0 };
  let position = subpathStart;
  for (const { letter, values } of parseCommands(path)) {
    const command = letter.toUpperCase();
    // Lower-case commands contain distances from the current position. Upper-case commands contain coordinates.
    const isRelative = letter !== command;
    const origin = isRelative ? position : { x: 0, y: 0 };
    const target = command === 'Z' ? subpathStart : getTarget({ command, values, position, origin });
    switch (command) {
      // "M" moves the pen without drawing.
      case 'M':
        subpathStart = target;
        break;
      case 'A':
        segments.push(createArc(position, target, values));
        break;
      // All other commands draw a line. "Z" draws it back to the start.
      default:
        segments.push(createLine(position, target));
    }
    position = target;
  }
  return segments;
}

/** Splits an SVG path into its commands: "M1 2L3 4" consists of the letters "M" and "L" with two values each. */
function parseCommands(path: string) {
  const commands: { letter: string; values: number[] }[] = [];
  for (const [, letter = '', valuesText = ''] of path.matchAll(/([a-z])([^a-z]*)/gi)) {
    const allValues = (valuesText.match(/-?(\d*\.\d+|\d+)/g) ?? []).map(Number);
    const valueCount = valueCounts[letter.toUpperCase()];
    // "Z" closes the path and has no values.
    if (!valueCount) {
      commands.push({ letter, values: [] });
      continue;
    }
    // "L1 2 3 4" is short for "L1 2L3 4".
    for (let index = 0; index < allValues.length; index += valueCount) {
      commands.push({ letter, values: allValues.slice(index, index + valueCount) });
    }
  }
  return commands;
}

type Command = { command: string; values: number[]; position: Point; origin: Point };

/** Returns the point to which a command moves the pen. The values of the command are relative to `origin`. */
function getTarget({ command, values, position, origin }: Command): Point {
  const [first = 0, second = 0] = values.slice(-2);
  if (command === 'H') return { x: origin.x + first, y: position.y };
  if (command === 'V') return { x: position.x, y: origin.y + first };
  return { x: origin.x + first, y: origin.y + second };
}

function createLine(start: Point, end: Point): PathPoint[] {
  const angle = Math.atan2(end.y - start.y, end.x - start.x);
  return [start, end].map((point) => ({ ...point, angle }));
}

/** Creates an arc of a circle. Ignores the second radius and the rotation in `arcValues`, which only ellipses need. */
function createArc(start: Point, end: Point, arcValues: number[]): PathPoint[] {
  const [givenRadius = 0, , , largeArcFlag, sweepFlag] = arcValues;
  const halfDistance = Math.hypot(end.x - start.x, end.y - start.y) / 2;
  // A smaller circle could not reach both points.
  const radius = Math.max(givenRadius, halfDistance);

  // The flags decide on which side of the line between start and end the centre of the circle lies.
  const centreSide = largeArcFlag === sweepFlag ? -1 : 1;
  const centreDistance = Math.sqrt(radius ** 2 - halfDistance ** 2);
  const centreRatio = (centreDistance / halfDistance) * centreSide;
  const centre = {
    x: (start.x + end.x - centreRatio * (end.y - start.y)) / 2,
    y: (start.y + end.y + centreRatio * (end.x - start.x)) / 2,
  };

  const startAngle = Math.atan2(start.y - centre.y, start.x - centre.x);
  const endAngle = Math.atan2(end.y - centre.y, end.x - centre.x);
  const direction = sweepFlag ? 1 : -1;
  const angleDifference = direction * (endAngle - startAngle);
  // The difference can be negative, but the arc's angle is always between 0 and a full turn.
  const arcAngle = (angleDifference + fullTurn) % fullTurn;
  const stepCount = Math.ceil((stepsPerQuarterTurn * arcAngle) / quarterTurn);
  return Array.from({ length: stepCount + 1 }, (_, step) => {
    const angle = startAngle + (direction * arcAngle * step) / stepCount;
    return {
      x: centre.x + radius * Math.cos(angle),
      y: centre.y + radius * Math.sin(angle),
      angle: angle + direction * quarterTurn,
    };
  });
}
