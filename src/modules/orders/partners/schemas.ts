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

/** `dow` is the weekday, 0 for Sunday. The times are in Philippine time, such as "08:00". */
const hours = objectOf({ dow: number, starttime: fallback(text, '00:00'), endtime: fallback(text, '11:00') });

// The names are optional, because a record without them would be dropped, and some screens select entries by index.
const serviceHours = objectOf({
  service_type: optional(text),
  promo_type: optional(text),
  hours: fallback(listOf(hours), []),
});

/** The fields that an insurer requires in a booking, by field name. */
const bookingRules = dictionaryOf(objectOf({ required: optional(flag), label: optional(text) }));

const partner = objectOf({
  partnercode: text,
  partnertype: optional(text),
  name: optional(text),
  profile_url: optional(text),
  service_types: optional(listOf(text)),
  service_hours: optional(listOf(serviceHours)),
  /** The Philippine days without orders, each as the time when the day starts. */
  blockeddates: optional(listOf(instant)),
  termsurl: optional(text),
  // The fields below exist only for insurers.
  hmoid: optional(id),
  requestloa: optional(flag),
  verifyloa: optional(flag),
  maxappointmentdays: optional(number),
  /** In hours. */
  loaresponseduration: optional(id),
  contactnumbers: optional(listOf(text)),
  bookingrules: optional(objectOf({ onsite: optional(bookingRules), virtual: optional(bookingRules) })),
});

export type ServiceHours = Infer<typeof hours>;
export type PartnerRecord = Infer<typeof partner>;

export const partnersResponseSchema = objectOf({ result: success, partners: listOf(partner) });

const openingHours = objectOf({ start: optional(text), end: optional(text) });

const branch = objectOf({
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
  /** By weekday, starting with Monday. Closed days are empty objects. */
  schedule: optional(listOf(fallback(openingHours, {} as Infer<typeof openingHours>))),
  /** For laboratories, with " / " between several numbers. */
  cellphone: optional(text),
  telNumber: optional(text),
  /** For pharmacies. */
  mobilenumbers: optional(listOf(text)),
});

export type BranchRecord = Infer<typeof branch>;

export const branchesResponseSchema = listOf(branch);
