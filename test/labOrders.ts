import type { OrderRecord } from '@/modules/orders/schemas';

import type { SampleAccount } from '../sandbox/controlTypes';
import { control } from './control';

type Order = OrderRecord & { orderid: string };

/** The account's newest sample order of a kind, put into a status where one is given. */
export async function sampleOrder({ accountid }: SampleAccount, ordertype: string, status?: number) {
  const orders = await control.get<Order[]>(`/accounts/${accountid}/orders`);
  const order = orders.find((one) => one.ordertype === ordertype) as Order;
  if (status === undefined) return order;
  await control.post(`/orders/${order.orderid}`, { paymentstatus: 'unpaid' });
  return control.post<Order>(`/orders/${order.orderid}/status`, { status });
}

/** A lab request that the account's own doctor has just sent. */
export async function newLabRequest({ records: { own } }: SampleAccount) {
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${own.token}/files`, { kind: 'labRequest' });
  return { token: own.token, uploadid };
}
