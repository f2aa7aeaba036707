import { useEvery } from '@/core/hooks/timers';
import { useInFront } from '@/core/hooks/useInFront';
import { statusCodes } from '@/modules/orders/constants';

/** After a payment the first look may fail: an order that seems unpaid is then looked at again until that works. */
export function useLookAgain(hasFailed: boolean, status: number | undefined, look: () => unknown): void {
  useEvery(5000, look, useInFront() && hasFailed && status === statusCodes.AWAITING_PAYMENT);
}
