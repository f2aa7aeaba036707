import { useMemo, useState } from 'react';

import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { wait } from '@/core/waits';
import { OrdersService } from '@/modules/orders/OrdersService';
import { getOrdersGroup, type PharmacyOrdersGroup } from '@/modules/orders/status/stages';
import { useOnOrderChange } from '@/modules/orders/useOnOrderChange';

/** The spinner stays visible for at least this long after the response. */
const spinnerDelayMs = 400;

async function fetchOrders() {
  await OrdersService.getOrders().finally(() => wait(spinnerDelayMs));
}

/** Returns the medicine orders for the selected tab: ongoing, completed or cancelled ones. */
export function useMedicineOrders(initialGroup: PharmacyOrdersGroup) {
  const [group, setGroup] = useState(initialGroup);
  // `group` is a dependency, so the orders are fetched again when the patient selects another tab.
  const { isBusy: isLoading, hasFailed, isStale, refresh, refreshSilently } = useQuery(fetchOrders, [group]);
  useOnOrderChange(refreshSilently);

  const allOrders = useAppSelector((state) => state.Delivery.allOrders.data ?? EMPTY_VALUES.array);
  const orders = useMemo(
    () => allOrders.filter((order) => order.ordertype === 'medicine' && getOrdersGroup(order) === group),
    [allOrders, group],
  );
  return { group, setGroup, orders, isLoading, hasFailed, isStale, refresh };
}
