import type { OrderRecord } from '@/modules/orders/replies';

import type { SampleAccount } from '../sandbox/controlTypes';
import { callAPI } from './api';
import { control } from './control';

/** The account's newest sample order of a kind, put into a status where one is given. */
export async function sampleOrder({ accesstoken }: SampleAccount, ordertype: string, status?: number) {
  const { orders } = await callAPI('GET', '/medicine/account/orders', undefined, `Access ${accesstoken}`);
  const { orderid } = (orders as OrderRecord[]).find((order) => order.ordertype === ordertype) ?? {};
  const path = status === undefined ? `/orders/${orderid}` : `/orders/${orderid}/status`;
  return control.post<OrderRecord & { orderid: string }>(path, { status });
}

/** A lab request that the account's own doctor has just sent. */
export async function newLabRequest({ records: { own } }: SampleAccount) {
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${own.token}/files`, { kind: 'labRequest' });
  return { token: own.token, uploadid };
}
