import { useElapsed, useSettled } from '@/core/hooks/timers';
import { useRead } from '@/core/reading/useRead';
import type { OrderFees } from '@/modules/orders/replies';

/** By the order's id, with the content that they were for. */
const lastFees = new Map<string | undefined, { key: string; fees: OrderFees }>();

/**
 * The back end's prices for a booking, asked for once it has stayed the same for `delay` ms. What counts is its
 * content: an equal booking in a new object asks for nothing.
 */
export function useFees(
  calculate: (booking: object) => Promise<OrderFees>,
  booking: { orderid?: string } = {},
  delay = 0,
) {
  const { orderid } = booking;
  const key = JSON.stringify({ ...booking, lastUpdated: undefined });
  const isSettled = useSettled(key, delay) === key;
  const isWanted = useElapsed(delay) && isSettled && key !== '{}';
  const read = async () => {
    const fees = await calculate(booking);
    if (orderid) lastFees.set(orderid, { key, fees });
    return fees;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the content counts
  const { value, hasFailed, refresh } = useRead(read, [key], { isWanted });
  const last = lastFees.get(orderid);
  // Once the order has changed, the old prices stand only beside the word that newer ones can't be had.
  const known = last?.key === key || hasFailed ? last?.fees : undefined;
  return { fees: value ?? known, hasFailed, retry: refresh };
}
