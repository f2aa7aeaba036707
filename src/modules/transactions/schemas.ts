import { flag, type Infer, id, instant, listOf, number, objectOf, optional, text } from '@/core/schemas/schema';

/** What a clinic charges for a patient record. */
const bill = objectOf({
  id,
  token: optional(id),
  status: optional(text),
  paymentStatus: optional(text),
  billDate: optional(instant),
  paymentDate: optional(instant),
  /** In pesos. With `rbgi` the second is shown, else the first. */
  chargeAmount: optional(number),
  billAmount: optional(number),
  rbgi: optional(flag),
  checkoutURL: optional(text),
  patientInvoiceID: optional(id),
});

export type Bill = Infer<typeof bill>;

export const billsResponseSchema = listOf(bill);
