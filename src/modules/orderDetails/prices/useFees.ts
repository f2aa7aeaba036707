import { useDebouncedValue, useHasElapsed } from '@/core/hooks/timers';
import { useRead } from '@/core/reading/useRead';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Delivery } from '@/modules/orders/deliverySlice';
import type { OrderFees, OrderRecord } from '@/modules/orders/schemas';

type Booking = Pick<OrderRecord, 'orderid' | 'status' | 'amount'> & { orderData?: unknown[]; lastUpdated?: string };

/**
 * The back end's prices for a booking, asked for once it has stayed the same for `delay` ms. What counts is its
 * content: an equal booking in a new object asks for nothing.
 */
export function useFees(
  calculate: (booking: object) => Promise<OrderFees>,
  { lastUpdated: _, ...booking }: Booking = {},
  delay = 0,
) {
  const { orderid = '', status, amount, orderData } = booking;
  const content = JSON.stringify(orderid ? { status, amount, orderData } : booking);
  const last = useAppSelector((state) => state.Delivery.lastFees[orderid]);
  const isSettled = useDebouncedValue(content, delay) === content;
  // biome-ignore lint/correctness/useExhaustiveDependencies: an order's chat, staff and survey change no price
  const { value, hasFailed, refresh } = useRead(
    async () => {
      const fees = await calculate(booking);
      if (orderid) store.dispatch(Delivery.saveFees(orderid, content, fees));
      return fees;
    },
    [calculate, content, orderid],
    { enabled: useHasElapsed(delay) && isSettled && content !== '{}' },
  );
  // Once the order has changed, the old prices stand only beside the word that newer ones can't be had.
  const known = last?.booking === content || hasFailed ? last?.fees : undefined;
  return { fees: value ?? known, hasFailed, retry: refresh };
}
