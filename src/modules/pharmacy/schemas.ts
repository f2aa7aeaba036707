import {
  anything,
  fallback,
  id,
  listOf,
  oneOf,
  optional,
  recordOf,
  type Schema,
  text,
  withDefault,
} from '@/core/schemas/schema';
import { medicineProfile } from '@/modules/orders/basket/schemas';

/** The catalogue tells of success with 0. */
const replyOf =
  <Data>(data: Schema<Data>): Schema<Data> =>
  (given) =>
    recordOf({ status_code: oneOf(0) })(given) && data((given as { data?: unknown }).data);

const named = { id: fallback(id, ''), title: text };
const subcategory = recordOf({ ...named, image: optional(text) });

export const profilesReply = replyOf(withDefault(listOf(medicineProfile), []));
export const categoriesReply = replyOf(
  listOf(recordOf({ ...named, subcategories: fallback(listOf(subcategory), []) })),
);
export const namesReply = replyOf(anything);
