import { flag, type Infer, id, instant, listOf, number, objectOf, optional, text } from '@/core/schemas/schema';

const billSchema = objectOf({
  id,
  /** Identifies the patient's record at the doctor who wrote the bill. */
  token: optional(id),
  status: optional(text),
  paymentStatus: optional(text),
  billDate: optional(instant),
  paymentDate: optional(instant),
  /** The amount in pesos, including the service charge. */
  chargeAmount: optional(number),
  /** The amount in pesos, without the service charge. */
  billAmount: optional(number),
  /** If true, the patient doesn't pay the service charge, so the app shows `billAmount` instead of `chargeAmount`. */
  rbgi: optional(flag),
  /** The URL of the page on which the patient pays the bill. */
  checkoutURL: optional(text),
  patientInvoiceID: optional(id),
});

/** A clinic's bill for a patient. */
export type Bill = Infer<typeof billSchema>;

export const billsResponseSchema = listOf(billSchema);
