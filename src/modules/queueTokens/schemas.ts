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
  /** The clinic's local times, stored as if they were UTC. Empty if the day has no fixed hours. */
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
  /** Whether the clinic serves all cities. If not, `servicelocations` lists its cities. */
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
  /** A clinic with a paywall requires patients to pay in the app. */
  OnlinePaywallEnabled: optional(flag),
  PhysicalPaywallEnabled: optional(flag),
  OnlinePaywallInstructions: optional(text),
  PhysicalPaywallInstructions: optional(text),
  /** Instructions for bookings without a paywall. */
  OnlineInstructions: optional(text),
  PhysicalInstructions: optional(text),
});

/**
 * The clinics where a doctor accepts a health card. Each availability is a bit mask of the weekdays on which the clinic
 * accepts the card. Bit 0 is Monday.
 */
const healthCardSchema = objectOf({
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
  /** True for a laboratory or another organization, whose name has no title. */
  provider: optional(flag),
  hideSalutation: optional(flag),
  mainspecialty: optional(text),
  profile_url: optional(text),
  avatar: optional(text),
  gender: optional(textOrNumber),
  /** The picture of the virtual secretary, who is the sender of all messages from the clinic. */
  virtual_sec_image: optional(text),
  /** "deleted" if the doctor has left. */
  status: optional(text),
  bookable: optional(flag),
  hasAnnouncement: optional(flag),
  /** The number of hours within which the doctor responds to a booking request. */
  BookingReplyTimeGuarantee: optional(number),
  /**
   * Patients can book a day until this number of minutes before the clinic opens (if the reference is "starts") or
   * closes ("ends").
   */
  LatestBookingTimeNoSlotMinutes: optional(number),
  LatestBookingTimeNoSlotReference: optional(text),
  /** The minimum and maximum age of new patients, in years. */
  BookingMinMaxAge: optional(objectOf({ min: optional(number), max: optional(number) })),
  clinics: fallback(listOf(clinic), []),
  hmos: optional(dictionaryOf(healthCardSchema)),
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
  /** 1 for female and 0 for male, as a string or a number. */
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

/** The doctor has no `id` if the account has no patient record at this doctor. */
export const doctorResponseSchema = objectOf({
  doctor: objectOf({ ...doctorFields, id: optional(id), clinics: optional(listOf(clinic)) }),
});
