/** The parts of an avatar, by the fields of the person that they come from. */
const propsAvatarDetailsKeys = {
  id: 'id',
  _id: '_id',
  avatar: 'profile_url',
  name: 'name',
  mainspecialty: 'mainspecialty',
} as const;

type Part = keyof typeof propsAvatarDetailsKeys;
type Flat = Record<string, unknown>;

const propsAvatarDetailsKeysEntries = Object.entries(propsAvatarDetailsKeys) as [Part, string][];

const flatName = (prefix: string, part: Part) => `profile_${prefix}_${part}`;

/**
 * An avatar as plain props, "profile_doctor_name" for instance, so that a component can compare them one by one.
 * @unused
 */
export const selectAvatarDetails = (person: Flat, prefix = ''): Flat =>
  Object.fromEntries(propsAvatarDetailsKeysEntries.map(([part, field]) => [flatName(prefix, part), person[field]]));

/** @unused */
export const getAvatarDetailsFromProps = (props: Flat, prefix: string) =>
  Object.fromEntries(propsAvatarDetailsKeysEntries.map(([part]) => [part, props[flatName(prefix, part)]])) as Record<
    Part,
    unknown
  >;

/** @unused */
export const isPropsAvatarDetailsDifferent = (a: Flat, b: Flat, prefix: string): boolean =>
  prefix !== '' &&
  propsAvatarDetailsKeysEntries.some(([part]) => a[flatName(prefix, part)] !== b[flatName(prefix, part)]);
