import { success } from '@/core/schemas/results';
import {
  dictionaryOf,
  fallback,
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

/** The hours on one weekday. `dow` is the weekday, 0 for Sunday. The times are in Philippine time, such as "08:00". */
const hoursSchema = objectOf({ dow: number, starttime: fallback(text, '00:00'), endtime: fallback(text, '11:00') });

// Keep all fields optional. `listOf` removes invalid entries, but screens need the original index of each entry.
const serviceHoursSchema = objectOf({
  service_type: optional(text),
  promo_type: optional(text),
  hours: fallback(listOf(hoursSchema), []),
});

/** The fields of an insurer's booking form, by field name. */
const bookingRulesSchema = dictionaryOf(objectOf({ required: optional(flag), label: optional(text) }));

const partnerSchema = objectOf({
  partnercode: text,
  partnertype: optional(text),
  name: optional(text),
  profile_url: optional(text),
  service_types: optional(listOf(text)),
  service_hours: optional(listOf(serviceHoursSchema)),
  /** The days on which the partner accepts no orders. Each value is the start of such a day in Philippine time. */
  blockeddates: optional(listOf(instant)),
  termsurl: optional(text),
  // The remaining fields exist only for insurers.
  hmoid: optional(id),
  requestloa: optional(flag),
  verifyloa: optional(flag),
  maxappointmentdays: optional(number),
  /** The number of hours in which the insurer responds to a request for an LOA (letter of authorization). */
  loaresponseduration: optional(id),
  contactnumbers: optional(listOf(text)),
  bookingrules: optional(objectOf({ onsite: optional(bookingRulesSchema), virtual: optional(bookingRulesSchema) })),
});

export type ServiceHours = Infer<typeof hoursSchema>;
export type PartnerRecord = Infer<typeof partnerSchema>;

export const partnersResponseSchema = objectOf({ result: success, partners: listOf(partnerSchema) });

const openingHoursSchema = objectOf({ start: optional(text), end: optional(text) });

const branchSchema = objectOf({
  id: optional(id),
  branchCode: optional(id),
  branchName: optional(text),
  address: optional(text),
  area: optional(text),
  city: optional(text),
  province: optional(text),
  region: optional(text),
  latitude: optional(number),
  longitude: optional(number),
  /** One line per group of days: "Monday to Saturday | 7:00 AM - 4:00 PM". */
  officeHours: optional(text),
  /** The opening hours of each weekday, starting with Monday. On closed days, the object is empty. */
  schedule: optional(listOf(fallback(openingHoursSchema, {} as Infer<typeof openingHoursSchema>))),
  /** Only for laboratories. Can contain several numbers, separated by " / ". */
  cellphone: optional(text),
  telNumber: optional(text),
  /** Only for pharmacies. */
  mobilenumbers: optional(listOf(text)),
});

export type BranchRecord = Infer<typeof branchSchema>;

export const branchesResponseSchema = listOf(branchSchema);
