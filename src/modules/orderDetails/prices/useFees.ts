import { useEffect, useEffectEvent, useState } from 'react';

import type { Callbacks } from '@/core/requests/settle';
import type { OrderFees } from '@/modules/orders/replies';

type Calculate = (booking: object, callbacks: Callbacks<OrderFees>) => void;

/**
 * The back end's prices for a booking, asked for once it has stayed the same for `delay` ms. What counts is its
 * content: an equal booking in a new object asks for nothing.
 */
export function useFees(calculate: Calculate, booking: object | undefined, delay = 0) {
  const [attempt, setAttempt] = useState(0);
  const [answer, setAnswer] = useState<{ question: string; fees?: OrderFees }>();
  const question = booking && JSON.stringify({ ...booking, lastUpdated: undefined, attempt });

  const ask = useEffectEvent((callbacks: Callbacks<OrderFees>) => booking && calculate(booking, callbacks));
  useEffect(() => {
    if (!question) return;
    let isNewest = true;
    const take = (fees?: OrderFees) => isNewest && setAnswer({ question, fees });
    const timer = setTimeout(() => ask({ success: take, catch: () => take() }), delay);
    return () => {
      isNewest = false;
      clearTimeout(timer);
    };
  }, [question, delay]);

  const fetching = answer?.question !== question;
  return { fetching, fees: fetching ? undefined : answer?.fees, retry: () => setAttempt(attempt + 1) };
}
