let newest = 0;

/** Tells later on whether no other link or notification has been pressed meanwhile. */
export function watchPresses(): () => boolean {
  const mine = newest;
  return () => mine === newest;
}

/**
 * Of the links and notifications that are pressed in a row the last counts, though an earlier one's answer may come later:
 * `const isLast = notePress(); const entry = await find(); if (isLast()) open(entry);`
 */
export function notePress(): () => boolean {
  newest += 1;
  return watchPresses();
}
