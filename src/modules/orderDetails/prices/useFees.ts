import { useDebouncedValue, useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Delivery } from '@/modules/orders/deliverySlice';
import type { OrderFees, OrderRecord } from '@/modules/orders/schemas';

type Booking = Pick<OrderRecord, 'orderid' | 'status' | 'amount'> & { orderData?: unknown[]; lastUpdated?: string };

/** Fetches the fees of a booking after its content has not changed for `delayMs`. */
export function useFees(
  calculateFees: (booking: object) => Promise<OrderFees>,
  { lastUpdated: _lastUpdated, ...booking }: Booking = {},
  { delayMs = 0 } = {},
) {
  const { orderid = '', status, amount, orderData } = booking;
  // Other fields of an order, such as its chat, staff and survey, don't affect the fees.
  const serializedBooking = JSON.stringify(orderid ? { status, amount, orderData } : booking);
  const hasBooking = serializedBooking !== '{}';
  const lastFees = useAppSelector((state) => state.Delivery.lastFees[orderid]);
  const isUnchanged = useDebouncedValue(serializedBooking, delayMs) === serializedBooking;
  // `useDebouncedValue` doesn't debounce its first value, so debounce the first request here.
  const hasDelayElapsed = useHasElapsed(delayMs);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `serializedBooking` contains all fields that affect fees
  const { value, hasFailed, refresh } = useQuery(
    async () => {
      const fees = await calculateFees(booking);
      if (orderid) store.dispatch(Delivery.saveFees(orderid, serializedBooking, fees));
      return fees;
    },
    [calculateFees, serializedBooking, orderid],
    { enabled: hasDelayElapsed && isUnchanged && hasBooking },
  );
  // Hide outdated fees while the new fees are loading. After a failed request, show the outdated fees with an error
  // message.
  const canShowLastFees = lastFees?.booking === serializedBooking || hasFailed;
  const previousFees = canShowLastFees ? lastFees?.fees : undefined;
  return { fees: value ?? previousFees, hasFailed, retry: refresh };
}
