import { success } from '@/core/replies/results';
import {
  flag,
  id,
  instant,
  listOf,
  number,
  optional,
  or,
  recordOf,
  type Shaped,
  tableOf,
  text,
} from '@/core/replies/shapes';

/** On one weekday, 0 for Sunday, from "08:00" to "15:00" in the Philippines. */
const hours = recordOf({ dow: number, starttime: or(text, '00:00'), endtime: or(text, '11:00') });

// Some screens pick an entry by its place, so none may be dropped for want of a name.
const serviceHours = recordOf({
  service_type: optional(text),
  promo_type: optional(text),
  hours: or(listOf(hours), []),
});

/** What an insurer asks for in a booking, by the name of the field. */
const bookingRules = tableOf(recordOf({ required: optional(flag), label: optional(text) }));

const partner = recordOf({
  partnercode: text,
  partnertype: optional(text),
  name: optional(text),
  profile_url: optional(text),
  service_types: optional(listOf(text)),
  service_hours: optional(listOf(serviceHours)),
  /** The start of each Philippine day on which it takes no orders. */
  blockeddates: optional(listOf(instant)),
  termsurl: optional(text),
  // Of insurers only.
  hmoid: optional(id),
  requestloa: optional(flag),
  verifyloa: optional(flag),
  maxappointmentdays: optional(number),
  /** In hours. */
  loaresponseduration: optional(id),
  contactnumbers: optional(listOf(text)),
  bookingrules: optional(recordOf({ onsite: optional(bookingRules), virtual: optional(bookingRules) })),
});

export type ServiceHours = Shaped<typeof hours>;
export type PartnerRecord = Shaped<typeof partner>;

export const partnersReply = recordOf({ result: success, partners: listOf(partner) });

const day = recordOf({ start: optional(text), end: optional(text) });

const branch = recordOf({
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
  /** A line for each stretch of days: "Monday to Saturday | 7:00 AM - 4:00 PM". */
  officeHours: optional(text),
  /** Monday first; a day that it is closed keeps its place. */
  schedule: optional(listOf(or(day, {} as Shaped<typeof day>))),
  /** A laboratory's numbers stand in texts, parted by " / "; a pharmacy's in a list. */
  cellphone: optional(text),
  telNumber: optional(text),
  mobilenumbers: optional(listOf(text)),
});

export type BranchRecord = Shaped<typeof branch>;

export const branchesReply = listOf(branch);
