import {
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  oneOf,
  optional,
  text,
  withDefault,
} from '@/core/schemas/schema';

import { CancelResults } from './constants';

const bookingFields = {
  _id: id,
  status: optional(number),
  bookingdate: optional(instant),
  approvaldeadline: optional(instant),
  paymentdeadline: optional(instant),
  billingsettlementdate: optional(instant),
  billurl: optional(text),
  subtotal: optional(number),
  service_charge: optional(number),
  rejectreason: optional(text),
  campaignid: optional(id),
  doctorid: optional(id),
  doctorname: optional(text),
  profile_url: optional(text),
  mainspecialty: optional(text),
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  /** Once accepted: the patient records of the consultation. */
  session: optional(listOf(objectOf({ token: id }))),
  reasonforvisit: optional(text),
  birthdate: optional(instant),
  mobilenumber: optional(id),
  email: optional(text),
  gender: optional(number),
  sex: optional(number),
  address: optional(text),
};

export const bookingSchema = objectOf(bookingFields);

/** A patient's request for an online consultation right now. */
export type ODBooking = Infer<typeof bookingSchema>;

export const bookingsSchema = objectOf({ result: oneOf(1), bookings: withDefault(listOf(bookingSchema), []) });
export const bookingDetailsSchema = objectOf({ result: oneOf(1), ...bookingFields });
export const cancelSchema = objectOf({ result: oneOf(CancelResults.cancelled, CancelResults.alreadyAccepted) });
export const bookingEventSchema = objectOf({ requestid: id });

/**
 * `result` > 0: booked, with its `id`. -1: the patient already has an active booking. -2: the doctor is unavailable.
 */
export const reservationSchema = objectOf({ result: optional(number), id: optional(id) });
