import { toObjectEnum } from '@/core/values';

/** The looks of a person's card and of the words on it. Those that a part doesn't tell apart are its default one. */
const componentClasses = toObjectEnum([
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

export type ProfileClass = keyof typeof componentClasses;

export const defaultClass = componentClasses.defaultStyle;

/** The smaller form of a look where that is wanted and there is one. */
export function classInEffect(xClass: ProfileClass, isCompact: boolean): ProfileClass {
  const compact = `${xClass}Compact`;
  return isCompact && compact in componentClasses ? (compact as ProfileClass) : xClass;
}
