import { toObjectEnum } from '@/core/values';

/** The styles of a person's card and of its texts. For some styles, a component uses its default design. */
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

/** Some styles have no compact variant. They stay the same. */
export function chooseCardStyle(baseStyle: CardStyle, { isCompact }: { isCompact: boolean }): CardStyle {
  const compactStyle = `${baseStyle}Compact`;
  const hasCompactStyle = compactStyle in cardStyles;
  return isCompact && hasCompactStyle ? (compactStyle as CardStyle) : baseStyle;
}
