import { toObjectEnum } from '@/core/values';

/** The styles of a person's card and of its texts. Not every component has its own design for each style. */
const profileClasses = toObjectEnum([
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

export type ProfileClass = keyof typeof profileClasses;

export const defaultProfileClass = profileClasses.defaultStyle;

export function getProfileClass(profileClass: ProfileClass, { isCompact }: { isCompact: boolean }): ProfileClass {
  const compactClass = `${profileClass}Compact`;
  const hasCompactClass = compactClass in profileClasses;
  return isCompact && hasCompactClass ? (compactClass as ProfileClass) : profileClass;
}
