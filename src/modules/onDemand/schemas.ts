import {
  defaultIfMissing,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  oneOf,
  optional,
  text,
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
  /** Empty or missing until the doctor accepts. Then `token` identifies the patient's record at the doctor. */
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

/** A patient's booking of an online consultation that starts as soon as the doctor accepts. */
export type ODBooking = Infer<typeof bookingSchema>;

export const bookingsResponseSchema = objectOf({
  result: oneOf(1),
  bookings: defaultIfMissing(listOf(bookingSchema), []),
});
export const bookingDetailsResponseSchema = objectOf({ result: oneOf(1), ...bookingFields });
export const cancelResponseSchema = objectOf({ result: oneOf(CancelResults.cancelled, CancelResults.alreadyAccepted) });
export const bookingEventSchema = objectOf({ requestid: id });

/** A positive `result` means success. -1: the patient already has an active booking. -2: the doctor is unavailable. */
export const reservationResponseSchema = objectOf({ result: optional(number), id: optional(id) });
