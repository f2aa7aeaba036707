import { success } from '@/core/schemas/results';
import {
  defaultIfMissing,
  flag,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
  text,
} from '@/core/schemas/schema';

export const entryResponseSchema = objectOf({
  _id: id,
  /** A label such as "Home". */
  name: optional(text),
  contactperson: optional(text),
  mobilenumber: optional(text),
  address: optional(text),
  city: optional(
    objectOf({ name: optional(text), id: optional(id), region: optional(text), province: optional(text) }),
  ),
  pin: optional(objectOf({ name: optional(text), lat: number, lon: number })),
  landmark: optional(text),
  /** Whether a pharmacist has confirmed the pin with the patient. */
  confirmed: optional(flag),
  defaultPharmacy: optional(flag),
  defaultHomeservice: optional(flag),
  lastUpdated: optional(instant),
});

export type AddressEntry = Infer<typeof entryResponseSchema>;

export const entriesResponseSchema = objectOf({
  result: success,
  addresses: defaultIfMissing(listOf(entryResponseSchema), []),
});
