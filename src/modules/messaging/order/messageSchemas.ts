import { useMemo } from 'react';

import { fallback, id, instant, listOf, number, objectOf, optional, type Schema, text } from '@/core/schemas/schema';

import { objectOrJson } from '../schemas';

// These schemas are for the `msg` of a message in an order chat, if `msg` is an object. Amounts are in pesos.

const optionalText = optional(text);
const optionalAmount = optional(number);
const nameFields = { firstname: optionalText, lastname: optionalText };

/** The `msg` of a message about a payment or a new order status. All types of orders use this schema. */
export const orderUpdateSchema = objectOf({
  orderstatus: optional(number),
  reason: optionalText,
  amount: optionalAmount,
  paymenttype: optionalText,
  paymentstatus: optionalText,
  /** A URL, or a phone number to send the money to. */
  paymentlink: optional(id),
  partnercode: optionalText,
  ordertype: optionalText,
  deliverylink: optionalText,
  /** The pharmacist's name. */
  assigneduserid: optional(id),
  paymentOptions: optional(objectOf({ gcash: optional(objectOf({ paymentlink: optional(id) })) })),
  /** The time of a laboratory appointment, in a message that requests its payment. */
  schedule: optional(instant),
  /** The time of a laboratory appointment, in a message that confirms the appointment. */
  timeOfAppointment: optional(instant),
  selectedBranch: optional(objectOf({ branchName: optionalText })),
  hpEndorsementId: optional(id),
});

const orderItemSchema = objectOf({
  medicineId: optional(id),
  productName: optionalText,
  brandname: optionalText,
  genericname: optionalText,
  quantity: fallback(number, 0),
  unitPrice: optionalAmount,
});

export const orderSummarySchema = objectOf({
  orderitems: fallback(listOf(orderItemSchema), []),
  vatdiscount: fallback(number, 0),
  salesdiscount: fallback(number, 0),
  fees: fallback(number, 0),
  deliveryfee: fallback(number, 0),
  totalamountafterdiscount: optionalAmount,
});

export const unavailableItemsSchema = objectOf({ unavailableItems: fallback(listOf(text), []) });
export const mapLinkSchema = objectOf({ googlemaplink: optionalText });

export const staffSchema = objectOf({
  staff: optional(objectOf({ ...nameFields, title: optionalText, uploadid: optional(id) })),
});

export const reminderSchema = objectOf({
  patient: optional(objectOf(nameFields)),
  timeOfAppointment: optional(instant),
});

export const contactSchema = objectOf({
  ...nameFields,
  mobilenumber: optional(id),
  city: optionalText,
  street: optionalText,
  timeOfAppointment: optional(instant),
  staff: optional(objectOf(nameFields)),
});

const patientSchema = objectOf({
  ...nameFields,
  birthdate: optional(instant),
  gender: optional(number),
  /** The ordered tests. */
  orderData: fallback(listOf(objectOf({ name: optionalText })), []),
});

export const patientsSchema = objectOf({ patients: fallback(listOf(patientSchema), []) });

/** Parses the `msg` of a message. Returns `undefined` if `msg` is missing or invalid. */
export const useJSONMessage = <Value>(msg: unknown, schema: Schema<Value>): Value | undefined =>
  useMemo(() => objectOrJson(schema)(msg), [msg, schema]);
