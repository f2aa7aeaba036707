/*
 * Defines the schemas for responses of the medicine catalogue. They share the wrapper made by
 * `createResponseSchema`, which checks the status and passes `data` on to the schema of the
 * content.
 */
import {
  anything,
  defaultIfMissing,
  fallback,
  id,
  listOf,
  objectOf,
  oneOf,
  optional,
  type Schema,
  text,
} from '@/core/schemas/schema';
import { medicineProfileSchema } from '@/modules/orders/basket/schemas';

const successSchema = objectOf({ status_code: oneOf(0) });

/** Creates a schema for responses of the medicine catalogue. The schema returns the field `data` of the response. */
const createResponseSchema =
  <Data>(dataSchema: Schema<Data>): Schema<Data> =>
  (response) => {
    // Any status but 0 gives `undefined`, even if `data` is well-formed.
    if (!successSchema(response)) return undefined;
    // Only `status_code` has been checked so far, so `data` stays `unknown` until `dataSchema` has
    // judged it.
    const { data } = response as { data?: unknown };
    return dataSchema(data);
  };

const categoryFields = { id: fallback(id, ''), title: text };
const subcategory = objectOf({ ...categoryFields, image: optional(text) });
const category = objectOf({ ...categoryFields, subcategories: fallback(listOf(subcategory), []) });

export const profilesResponseSchema = createResponseSchema(defaultIfMissing(listOf(medicineProfileSchema), []));
export const categoriesResponseSchema = createResponseSchema(listOf(category));
export const namesResponseSchema = createResponseSchema(anything);
