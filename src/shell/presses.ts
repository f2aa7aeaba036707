let newest = 0;

/**
 * Of the links and notifications that are pressed in a row the last counts, though an earlier one's answer may come later:
 * `const isLast = notePress(); const entry = await find(); if (isLast()) open(entry);`
 */
export function notePress(): () => boolean {
  newest += 1;
  const mine = newest;
  return () => mine === newest;
}
