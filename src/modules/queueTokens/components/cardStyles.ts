import { toObjectEnum } from '@/core/values';

/** The styles of a person's card and of its texts. Not every component has its own design for each style. */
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

/**
 * Returns the compact variant of a style if `isCompact` is true and there is one. Otherwise, returns the same style.
 */
export function chooseCardStyle(baseStyle: CardStyle, { isCompact }: { isCompact: boolean }): CardStyle {
  const compactStyle = `${baseStyle}Compact`;
  const hasCompactStyle = compactStyle in cardStyles;
  return isCompact && hasCompactStyle ? (compactStyle as CardStyle) : baseStyle;
}
