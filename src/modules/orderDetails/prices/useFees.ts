import { useElapsed, useSettled } from '@/core/hooks/timers';
import { useRead } from '@/core/reading/useRead';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Delivery } from '@/modules/orders/deliverySlice';
import type { OrderFees } from '@/modules/orders/replies';

/**
 * The back end's prices for a booking, asked for once it has stayed the same for `delay` ms. What counts is its
 * content: an equal booking in a new object asks for nothing.
 */
export function useFees(
  calculate: (booking: object) => Promise<OrderFees>,
  { lastUpdated: _, ...content }: { orderid?: string; lastUpdated?: string } = {},
  delay = 0,
) {
  const { orderid = '' } = content;
  const booking = JSON.stringify(content);
  const last = useAppSelector((state) => state.Delivery.lastFees[orderid]);
  const isSettled = useSettled(booking, delay) === booking;
  const { value, hasFailed, refresh } = useRead(
    async () => {
      const fees = await calculate(JSON.parse(booking));
      if (orderid) store.dispatch(Delivery.keepFees(orderid, booking, fees));
      return fees;
    },
    [calculate, booking, orderid],
    { isWanted: useElapsed(delay) && isSettled && booking !== '{}' },
  );
  // Once the order has changed, the old prices stand only beside the word that newer ones can't be had.
  const known = last?.booking === booking || hasFailed ? last?.fees : undefined;
  return { fees: value ?? known, hasFailed, retry: refresh };
}
