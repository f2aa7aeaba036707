/**
 * If the first press of a double press opens a new screen, the second press lands on the new screen by mistake. This is
 * the maximum time between the screen change and the second press, in milliseconds.
 */
const doublePressTime = 500;
/** The maximum distance between the two presses of a double press, in pixels. */
const doublePressDistance = 40;

/** False from a screen change until the user presses something on the new screen. */
let hasPressedOnScreen = true;
let screenChangeTime = Number.NEGATIVE_INFINITY;
let previousPress = { x: 0, y: 0 };

const updateScreenChangeTime = () => {
  screenChangeTime = performance.now();
};

/** Call this when another screen, dialog or page of a form appears. */
export function ignorePressesForPreviousScreen(): void {
  hasPressedOnScreen = false;
  updateScreenChangeTime();
  // Slow phones show the new screen later, so set the time again then.
  requestAnimationFrame(() => setTimeout(updateScreenChangeTime));
}

export type Press = {
  x: number;
  y: number;
  /** The event's timestamp, which uses the same clock as `performance.now()`. */
  time: number;
  /** Whether the browser counts this press as the second one of a double click. */
  isDoubleClick?: boolean;
};

/**
 * Whether a press was meant for the previous screen. Call this exactly once for each press, because this function
 * compares each press with the previous one.
 */
export function isStalePress(press: Press): boolean {
  const isStale = isForPreviousScreen(press);
  previousPress = press;
  if (!isStale) hasPressedOnScreen = true;
  return isStale;
}

function isForPreviousScreen({ x, y, time, isDoubleClick }: Press): boolean {
  const wasBeforeScreenChange = time < screenChangeTime;
  if (wasBeforeScreenChange) return true;
  // After a first press on the new screen, the next presses are meant for this screen, too.
  if (hasPressedOnScreen) return false;
  if (isDoubleClick !== undefined) return isDoubleClick;
  // Without information about double clicks, compare the place and the time.
  const distance = Math.hypot(x - previousPress.x, y - previousPress.y);
  const isAtSamePlace = distance < doublePressDistance;
  const isSoonAfterScreenChange = time < screenChangeTime + doublePressTime;
  return isAtSamePlace && isSoonAfterScreenChange;
}
