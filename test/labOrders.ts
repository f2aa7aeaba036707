import type { OrderRecord } from '@/modules/orders/schemas';

import type { SampleAccount } from '../sandbox/controlTypes';
import { sandbox } from './sandbox';

type Order = OrderRecord & { orderid: string };

/** Returns the account's newest sample order of a type. With a `status`, the order gets that status and is unpaid. */
export async function getSampleOrder({ accountid }: SampleAccount, ordertype: string, status?: number) {
  const orders = await sandbox.get<Order[]>(`/accounts/${accountid}/orders`);
  const order = orders.find((sampleOrder) => sampleOrder.ordertype === ordertype) as Order;
  if (status === undefined) return order;
  await sandbox.post(`/orders/${order.orderid}`, { paymentstatus: 'unpaid' });
  return sandbox.post<Order>(`/orders/${order.orderid}/status`, { status });
}

export async function createLabRequest({ records }: SampleAccount) {
  const { token } = records.own;
  const { uploadid } = await sandbox.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'labRequest' });
  return { token, uploadid };
}
