/** A finger that stays where it was means the former page until the new one has stood so long, in milliseconds. */
const settling = 500;
/** In points. */
const reach = 40;

let isNew = false;
let drawnAt = Number.NEGATIVE_INFINITY;
let former = { x: 0, y: 0 };

/** By the clock that also dates the presses. */
const noteTime = () => {
  drawnAt = performance.now();
};

/** Another screen, dialog or page of a form lies under the finger now. */
export function notifyScreenChange(): void {
  isNew = true;
  noteTime();
  // A slow phone needs as long again until the change is seen.
  requestAnimationFrame(() => setTimeout(noteTime));
}

type Press = {
  x: number;
  y: number;
  time: number;
  /** Where the system tells by itself whether it is the second half of a double one. */
  isDouble?: boolean;
};

/** Whether a press waited for this page, or is the second half of a double one. */
export function isStalePress({ x, y, time, isDouble }: Press): boolean {
  const isSoonAgain = Math.hypot(x - former.x, y - former.y) < reach && time < drawnAt + settling;
  const isForeign = time < drawnAt || (isNew && (isDouble ?? isSoonAgain));
  isNew &&= isForeign;
  former = { x, y };
  return isForeign;
}
