import { flag, type Infer, id, instant, listOf, number, optional, recordOf, text } from '@/core/schemas/schema';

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

export type Bill = Infer<typeof bill>;

export const billsReply = listOf(bill);
