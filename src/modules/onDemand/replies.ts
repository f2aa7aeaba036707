import {
  id,
  ifMissing,
  instant,
  listOf,
  number,
  oneOf,
  optional,
  recordOf,
  type Shaped,
  text,
} from '@/core/replies/shapes';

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
  /** The patient records of an accepted request's consultation. */
  session: optional(listOf(recordOf({ token: id }))),
  reasonforvisit: optional(text),
  birthdate: optional(instant),
  mobilenumber: optional(id),
  email: optional(text),
  gender: optional(number),
  sex: optional(number),
  address: optional(text),
};

export const odBooking = recordOf(bookingFields);

/** A patient's request to consult a doctor right now. */
export type ODBooking = Shaped<typeof odBooking>;

export const bookingsReply = recordOf({ result: oneOf(1), bookings: ifMissing(listOf(odBooking), []) });
export const detailsReply = recordOf({ result: oneOf(1), ...bookingFields });
export const cancelReply = recordOf({ result: oneOf(CancelResults.cancelled, CancelResults.alreadyAccepted) });
export const bookingEvent = recordOf({ requestid: id });

/** Above 0 it is reserved, under `id`; -1: the patient has a request already; -2: the doctor is gone. */
export const reservationReply = recordOf({ result: optional(number), id: optional(id) });
