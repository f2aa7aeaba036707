/** How many links and notifications the patient has pressed since the app started. */
let pressCount = 0;

/** Returns a function that returns true until the patient presses the next link or notification. */
export function createLatestPressCheck(): () => boolean {
  const initialCount = pressCount;
  return () => pressCount === initialCount;
}

/**
 * Call this when the patient presses a link or notification. Only the latest press is allowed to open a screen, even if
 * the response for an earlier press arrives later:
 * `const isLatestPress = registerPress(); const route = await findRoute(); if (isLatestPress()) openScreen(route);`
 */
export function registerPress(): () => boolean {
  pressCount += 1;
  return createLatestPressCheck();
}
