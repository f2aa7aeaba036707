/**
 * A press on a link or a notification. Only the latest press is allowed to open a screen, even if the response for an
 * earlier press arrives later:
 * `const press = registerPress(); const route = await findRoute(); if (press.isLatest()) openScreen(route);`
 */
export type Press = { isLatest: () => boolean };

let pressCount = 0;

export function getLatestPress(): Press {
  const pressNumber = pressCount;
  return { isLatest: () => pressCount === pressNumber };
}

export function registerPress(): Press {
  pressCount += 1;
  return getLatestPress();
}
