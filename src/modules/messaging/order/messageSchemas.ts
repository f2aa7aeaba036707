import { useMemo } from 'react';

import { fallback, id, instant, listOf, number, objectOf, optional, type Schema, text } from '@/core/schemas/schema';

import { valueOrJson } from '../schemas';

// What the `msg` of an order chat's structured messages holds. Amounts are in pesos.

const words = optional(text);
const pesos = optional(number);
const person = { firstname: words, lastname: words };

/** Of a status and of a request for payment, for every kind of order. */
export const paymentSchema = objectOf({
  orderstatus: optional(number),
  reason: words,
  amount: pesos,
  paymenttype: words,
  paymentstatus: words,
  /** An address, or a number to send money to. */
  paymentlink: optional(id),
  partnercode: words,
  ordertype: words,
  deliverylink: words,
  /** The pharmacist's name. */
  assigneduserid: optional(id),
  paymentOptions: optional(objectOf({ gcash: optional(objectOf({ paymentlink: optional(id) })) })),
  /** A request for payment names the visit by the first, a confirmation by the second. */
  schedule: optional(instant),
  timeOfAppointment: optional(instant),
  selectedBranch: optional(objectOf({ branchName: words })),
  hpEndorsementId: optional(id),
});

const orderLine = objectOf({
  medicineId: optional(id),
  productName: words,
  brandname: words,
  genericname: words,
  quantity: fallback(number, 0),
  unitPrice: pesos,
});

export const orderSummarySchema = objectOf({
  orderitems: fallback(listOf(orderLine), []),
  vatdiscount: fallback(number, 0),
  salesdiscount: fallback(number, 0),
  fees: fallback(number, 0),
  deliveryfee: fallback(number, 0),
  totalamountafterdiscount: pesos,
});

export const unavailableItemsSchema = objectOf({ unavailableItems: fallback(listOf(text), []) });
export const mapLinkSchema = objectOf({ googlemaplink: words });

export const staffSchema = objectOf({
  staff: optional(objectOf({ ...person, title: words, uploadid: optional(id) })),
});

export const reminderSchema = objectOf({ patient: optional(objectOf(person)), timeOfAppointment: optional(instant) });

export const contactSchema = objectOf({
  ...person,
  mobilenumber: optional(id),
  city: words,
  street: words,
  timeOfAppointment: optional(instant),
  staff: optional(objectOf(person)),
});

const patient = objectOf({
  ...person,
  birthdate: optional(instant),
  gender: optional(number),
  orderData: fallback(listOf(objectOf({ name: words })), []),
});

export const patientsSchema = objectOf({ patients: fallback(listOf(patient), []) });

/** Nothing where `msg` is missing or can't be read. */
export const useJSONMessage = <Value>(msg: unknown, shape: Schema<Value>): Value | undefined =>
  useMemo(() => valueOrJson(shape)(msg), [msg, shape]);
