import {
  anything,
  fallback,
  id,
  listOf,
  objectOf,
  oneOf,
  optional,
  type Schema,
  text,
  withDefault,
} from '@/core/schemas/schema';
import { medicineProfileSchema } from '@/modules/orders/basket/schemas';

/** The catalogue tells of success with 0. */
const replyOf =
  <Data>(data: Schema<Data>): Schema<Data> =>
  (given) =>
    objectOf({ status_code: oneOf(0) })(given) && data((given as { data?: unknown }).data);

const named = { id: fallback(id, ''), title: text };
const subcategory = objectOf({ ...named, image: optional(text) });

export const profilesResponseSchema = replyOf(withDefault(listOf(medicineProfileSchema), []));
export const categoriesResponseSchema = replyOf(
  listOf(objectOf({ ...named, subcategories: fallback(listOf(subcategory), []) })),
);
export const namesResponseSchema = replyOf(anything);
