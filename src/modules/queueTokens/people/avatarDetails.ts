/** The details of an avatar, and the fields of a person that contain them. */
const propsAvatarDetailsKeys = {
  id: 'id',
  _id: '_id',
  avatar: 'profile_url',
  name: 'name',
  mainspecialty: 'mainspecialty',
} as const;

type AvatarDetail = keyof typeof propsAvatarDetailsKeys;
type Fields = Record<string, unknown>;

const propsAvatarDetailsKeysEntries = Object.entries(propsAvatarDetailsKeys) as [AvatarDetail, string][];

const getPropName = (prefix: string, detail: AvatarDetail) => `profile_${prefix}_${detail}`;

/**
 * Returns the details of an avatar as separate props, such as "profile_doctor_name". A component can compare them one
 * by one.
 * @unused
 */
export function selectAvatarDetails(person: Fields, prefix = ''): Fields {
  const props = propsAvatarDetailsKeysEntries.map(([detail, field]) => [getPropName(prefix, detail), person[field]]);
  return Object.fromEntries(props);
}

/** Converts the props of `selectAvatarDetails` back to an object with the avatar's details. @unused */
export function getAvatarDetailsFromProps(props: Fields, prefix: string) {
  const details = propsAvatarDetailsKeysEntries.map(([detail]) => [detail, props[getPropName(prefix, detail)]]);
  return Object.fromEntries(details) as { [Detail in AvatarDetail]: unknown };
}

/** @unused */
export function isPropsAvatarDetailsDifferent(propsA: Fields, propsB: Fields, prefix: string): boolean {
  if (prefix === '') return false;
  const propNames = propsAvatarDetailsKeysEntries.map(([detail]) => getPropName(prefix, detail));
  return propNames.some((propName) => propsA[propName] !== propsB[propName]);
}
