import {
  anything,
  dictionaryOf,
  fallback,
  flag,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
  text,
  textOrNumber,
} from '@/core/schemas/schema';

export const scheduleEntrySchema = objectOf({
  /** 0 is Monday. */
  dayofweek: number,
  /** Instants whose clock time, read in UTC, is the clinic's own. Empty on a day without set hours. */
  starttime: fallback(instant, ''),
  endtime: fallback(instant, ''),
  scheduletype: optional(text),
  notes: optional(text),
});

export const clinic = objectOf({
  clinicid: textOrNumber,
  name: fallback(text, ''),
  address: optional(text),
  hospital: optional(text),
  city: optional(text),
  clinicimage: optional(text),
  image: optional(text),
  visible: fallback(flag, false),
  virtual: fallback(flag, false),
  onsite: fallback(flag, false),
  sortorder: optional(number),
  hmos: optional(listOf(text)),
  schedule: fallback(listOf(scheduleEntrySchema), []),
  /** Where it serves: everywhere, or in these cities. */
  ServiceAllArea: optional(flag),
  servicelocations: optional(listOf(text)),
  PhysicalNewPxBookingFee: optional(number),
  PhysicalOldPxBookingFee: optional(number),
  PhysicalSeniorBookingFee: optional(number),
  PhysicalPwdBookingFee: optional(number),
  OnlineNewPxBookingFee: optional(number),
  OnlineOldPxBookingFee: optional(number),
  OnlineSeniorBookingFee: optional(number),
  OnlinePwdBookingFee: optional(number),
  ServiceChargePhysicalNewPxBooking: optional(number),
  ServiceChargePhysicalOldPxBooking: optional(number),
  ServiceChargeOnlineNewPxBooking: optional(number),
  ServiceChargeOnlineOldPxBooking: optional(number),
  OnlinePaywallEnabled: optional(flag),
  PhysicalPaywallEnabled: optional(flag),
  /** How to pay: where the clinic takes the fee in the app, and where it doesn't. */
  OnlinePaywallInstructions: optional(text),
  PhysicalPaywallInstructions: optional(text),
  OnlineInstructions: optional(text),
  PhysicalInstructions: optional(text),
});

/** Where a doctor takes a health card, and on which days: bit 0 is Monday. */
const card = objectOf({
  hmocode: text,
  schedule: fallback(
    listOf(
      objectOf({
        clinicid: textOrNumber,
        f2favailability: optional(number),
        virtualavailability: optional(number),
      }),
    ),
    [],
  ),
});

const doctorFields = {
  doctorid: optional(id),
  usertag: optional(text),
  profiletag: optional(text),
  name: fallback(text, ''),
  lastname: optional(text),
  /** No person but, say, a laboratory: it has no title. */
  provider: optional(flag),
  hideSalutation: optional(flag),
  mainspecialty: optional(text),
  profile_url: optional(text),
  avatar: optional(text),
  gender: optional(textOrNumber),
  /** The picture of the virtual secretary. */
  virtual_sec_image: optional(text),
  /** "deleted" for one who has left. */
  status: optional(text),
  bookable: optional(flag),
  hasAnnouncement: optional(flag),
  /** In hours. */
  BookingReplyTimeGuarantee: optional(number),
  /** Booking for a day closes so many minutes before the clinic "starts" or "ends". */
  LatestBookingTimeNoSlotMinutes: optional(number),
  LatestBookingTimeNoSlotReference: optional(text),
  /** How old a new patient may be, in whole years. */
  BookingMinMaxAge: optional(objectOf({ min: optional(number), max: optional(number) })),
  clinics: fallback(listOf(clinic), []),
  hmos: optional(dictionaryOf(card)),
};
export const doctor = objectOf({ ...doctorFields, id });

export const patient = objectOf({
  id,
  name: fallback(text, ''),
  displayname: optional(text),
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  birthdate: optional(instant),
  /** 1 female, 0 male, as a text or a number. */
  gender: optional(textOrNumber),
  mobilenumber: optional(text),
  email: optional(text),
  address: optional(anything),
});

export const tokenDetailsResponseSchema = objectOf({
  result: number,
  patient: optional(patient),
  doctor: optional(doctor),
  patientid: optional(id),
  blockbooking: optional(flag),
  blockmessage: optional(flag),
});

/** A doctor looked up by the tag may have no `id`: that is for those with whom the account has a record. */
export const doctorResponseSchema = objectOf({
  doctor: objectOf({ ...doctorFields, id: optional(id), clinics: optional(listOf(clinic)) }),
});
