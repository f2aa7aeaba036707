/**
 * If the first press of a double press opens a new screen, the second press lands on the new screen by mistake. This is
 * the maximum time between the screen change and the second press, in milliseconds.
 */
const doublePressTime = 500;
/** The maximum distance between the two presses of a double press, in pixels. */
const doublePressDistance = 40;

/** True from a screen change until the first press that is meant for the new screen. */
let isAwaitingFirstPress = false;
let screenChangeTime = Number.NEGATIVE_INFINITY;
let previousPress = { x: 0, y: 0 };

const updateScreenChangeTime = () => {
  screenChangeTime = performance.now();
};

/** Call this when another screen, dialog or page of a form appears. */
export function ignoreStalePresses(): void {
  isAwaitingFirstPress = true;
  updateScreenChangeTime();
  // On a slow phone, the user sees the change only after the next frame.
  requestAnimationFrame(() => setTimeout(updateScreenChangeTime));
}

export type Press = {
  x: number;
  y: number;
  /** The event's timestamp, which uses the same clock as `performance.now()`. */
  time: number;
  /**
   * Whether the browser counts this press as the second one of a double click. If undefined, `isStalePress` compares
   * the places and times of the presses instead.
   */
  isDoubleClick?: boolean;
};

/**
 * Returns whether a press was meant for the previous screen: the press happened before the screen change, or is the
 * second press of the double press that opened the new screen. Call this exactly once for each press, because this
 * function compares each press with the previous one.
 */
export function isStalePress({ x, y, time, isDoubleClick }: Press): boolean {
  const distance = Math.hypot(x - previousPress.x, y - previousPress.y);
  previousPress = { x, y };
  const wasBeforeScreenChange = time < screenChangeTime;
  if (wasBeforeScreenChange) return true;

  const isAtSamePlace = distance < doublePressDistance;
  const isSoonAfterScreenChange = time < screenChangeTime + doublePressTime;
  const isDoublePress = isDoubleClick ?? (isAtSamePlace && isSoonAfterScreenChange);
  // The first press has opened the new screen, so the second press was meant for the previous screen.
  if (isAwaitingFirstPress && isDoublePress) return true;

  // The user has pressed something on the new screen. Accept double presses until the next screen change.
  isAwaitingFirstPress = false;
  return false;
}
