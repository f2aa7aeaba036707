import { success } from '@/core/schemas/results';
import {
  fallback,
  id,
  instant,
  listOf,
  number,
  oneOf,
  optional,
  recordOf,
  text,
  withDefault,
} from '@/core/schemas/schema';

export const profile = recordOf({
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

/** A photographed page: the two sides of an ID, or the first and last page of its purchase booklet. */
export const idDocument = recordOf({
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
  ids: fallback(listOf(idDocument), []),
};
export const idSet = recordOf(idSetFields);

export const profilesReply = recordOf({ result: success, profiles: withDefault(listOf(profile), []) });
export const profileReply = recordOf({ result: success, profile });
export const createdReply = recordOf({ result: success, profileid: id });
export const idSetsReply = recordOf({ result: success, idsets: withDefault(listOf(idSet), []) });
export const idSetReply = recordOf({ result: success, ...idSetFields });
export const addedSetReply = recordOf({ result: success, _id: id });
