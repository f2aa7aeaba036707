import { flag, id, instant, listOf, number, optional, recordOf, type Shaped, text } from '@/core/replies/shapes';

/** What a clinic charges for a patient record. */
const bill = recordOf({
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

export type Bill = Shaped<typeof bill>;

export const billsReply = listOf(bill);
