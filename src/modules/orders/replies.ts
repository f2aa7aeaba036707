import { success } from '@/core/requests/results';
import { listOf, number, optional, recordOf, type Shaped, text } from '@/core/requests/shapes';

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

export const ordersReply = recordOf({ result: success, orders: listOf(order) });
