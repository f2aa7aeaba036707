/*
 * Holds the names of the card styles, derives the `CardStyle` type from them, and finds the
 * compact variant of a style.
 */
import { toObjectEnum } from '@/core/values';

const cardStyles = toObjectEnum([
  'defaultStyle',
  'ProfileHeader',
  'ProfileHeaderCompact',
  'Chatty',
  'ChattyCompact',
  'ChattyVirtual',
  'ChattyVirtualCompact',
  'ProfileItem',
  'ProfileItemCompact',
  'ProfileItemSelected',
  'ProfileItemMerged',
  'ProfileItemClean',
  'ClaimedProfile',
  'ClaimedProfileCompact',
]);

export type CardStyle = keyof typeof cardStyles;

export const defaultCardStyle = cardStyles.defaultStyle;

export function chooseCardStyle(baseStyle: CardStyle, { isCompact }: { isCompact: boolean }): CardStyle {
  // The variant is found by its name alone, so its suffix must be exactly "Compact". A style that
  // is already compact stays as it is, because "ChattyCompactCompact" isn't in the list.
  const compactStyle = `${baseStyle}Compact`;
  const hasCompactStyle = compactStyle in cardStyles;
  return isCompact && hasCompactStyle ? (compactStyle as CardStyle) : baseStyle;
}
