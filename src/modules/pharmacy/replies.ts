/*
 * Checks replies of the medicine catalogue: `replyOf` requires a `status_code` of 0 before it
 * hands the field `data` to the shape of the reply.
 */
import {
  anything,
  id,
  ifMissing,
  listOf,
  oneOf,
  optional,
  or,
  recordOf,
  type Shape,
  text,
} from '@/core/replies/shapes';
import { medicineProfile } from '@/modules/orders/basket/replies';

/** The catalogue tells of success with 0. */
const replyOf =
  <Data>(data: Shape<Data>): Shape<Data> =>
  (given) =>
    recordOf({ status_code: oneOf(0) })(given) && data((given as { data?: unknown }).data);

const named = { id: or(id, ''), title: text };
const subcategory = recordOf({ ...named, image: optional(text) });

/**
 * A successful reply without `data` passes as an empty list.
 */
export const profilesReply = replyOf(ifMissing(listOf(medicineProfile), []));
export const categoriesReply = replyOf(listOf(recordOf({ ...named, subcategories: or(listOf(subcategory), []) })));
export const namesReply = replyOf(anything);
