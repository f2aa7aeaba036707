import { listOf, number, oneOf, optional, recordOf, type Shaped, text } from '@/core/requests/shapes';

/** Every kind of order has these; the rest depends on what was ordered, and from whom. */
const order = recordOf({
  orderid: optional(text),
  partnercode: optional(text),
  daterequested: optional(text),
  /** The account that ordered, and the patient record if it was for one. */
  accountid: optional(text),
  token: optional(text),
  status: optional(number),
});

export type OrderRecord = Shaped<typeof order>;

export const ordersReply = recordOf({ result: oneOf(1), orders: listOf(order) });
