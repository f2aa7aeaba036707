import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';

import { Delivery } from './deliverySlice';
import { ENDPOINTS } from './endpoints';
import { type OrderRecord, ordersReply } from './replies';

/** Fetches all orders of the account into the store. */
export function getAccountOrders(callbacks?: Callbacks<OrderRecord[]>): void {
  const fetch = async () => {
    const { orders } = await _get(ENDPOINTS.accountOrders).then(readAs(ordersReply));
    store.dispatch(Delivery.updateOrdersAll({ data: orders }));
    return orders;
  };
  settle(reported('DELIVERY_ORDERS_ALL', fetch()), callbacks);
}
