import { success } from '@/core/schemas/results';
import {
  defaultIfMissing,
  fallback,
  id,
  instant,
  listOf,
  number,
  objectOf,
  oneOf,
  optional,
  text,
} from '@/core/schemas/schema';

export const profileSchema = objectOf({
  profileid: id,
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  birthdate: optional(instant),
  gender: optional(number),
  mobilenumber: optional(text),
  email: optional(text),
  tokens: fallback(listOf(id), []),
});

/** A photo of a discount ID, or of the booklet that lists the purchases with this discount. */
export const idPhotoSchema = objectOf({
  itemtype: oneOf('idfront', 'idback', 'bookletfirst', 'bookletlast'),
  docid: id,
  uploadid: optional(id),
  filename: optional(text),
  url: optional(text),
});

const idSetFields = {
  _id: id,
  profileid: id,
  name: fallback(text, ''),
  idtype: oneOf('sc', 'pwd'),
  ids: fallback(listOf(idPhotoSchema), []),
};
export const idSetSchema = objectOf(idSetFields);

export const profilesResponseSchema = objectOf({
  result: success,
  profiles: defaultIfMissing(listOf(profileSchema), []),
});
export const profileResponseSchema = objectOf({ result: success, profile: profileSchema });
export const createdResponseSchema = objectOf({ result: success, profileid: id });
export const idSetsResponseSchema = objectOf({ result: success, idsets: defaultIfMissing(listOf(idSetSchema), []) });
export const idSetResponseSchema = objectOf({ result: success, ...idSetFields });
export const addedSetResponseSchema = objectOf({ result: success, _id: id });
