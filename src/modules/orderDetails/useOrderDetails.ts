import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useForeground } from '@/core/hooks/useForeground';
import { useInFront } from '@/core/hooks/useInFront';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { getSurveyData } from '@/modules/feedback/service';
import { statusCodes } from '@/modules/orders/constants';
import { appendTokenAndParam } from '@/modules/orders/deliverySlice';
import type { OrderRecord } from '@/modules/orders/replies';
import { getOrderData, whoPlaced } from '@/modules/orders/service';
import { useOrderChanges } from '@/modules/orders/useOrderChanges';

import { useLookAgain } from './frame/useLookAgain';

/** An order as its caller knows it. Without a token it is the account's own. */
export type KnownOrder = OrderRecord & { selectedToken?: string; __fromSuccessfulOrder?: boolean };

/** One order for a screen of details: read from the store, and fetched whenever the patient sees the screen again. */
export function useOrderDetails<Known extends KnownOrder>(known: Known, { freshFor = 15 } = {}) {
  const { orderid, selectedToken = '' } = known;
  const record = useValidRecord(selectedToken);
  const accountID = useAppSelector((state) => state.Account.accountId);
  // A record that the account may no longer use is fetched, and stored, as the account's.
  const channel = appendTokenAndParam(record?.token, orderid);
  const stored = useAppSelector((state) => state.Delivery.orderData[channel]);
  const order: Known = useMemo(() => ({ ...known, ...stored }), [known, stored]);
  const tokenObject = whoPlaced(stored, record);

  const [refreshing, setRefreshing] = useState(false);
  const [failed, setFailed] = useState(false);
  const [hasInitiallyFetched, setHasInitiallyFetched] = useState(false);
  const running = useRef<Promise<OrderRecord | undefined>>(undefined);

  /** Asks only for an order that is no longer fresh, and one at a time. Resolves with what it fetched, if any. */
  async function refresh(force = false, isQuiet = false): Promise<OrderRecord | undefined> {
    // What is on its way may be older than the change for which a fetch is forced.
    if (force && running.current) await running.current;
    if (running.current || !orderid) return running.current;
    const { status, lastUpdated } = store.getState().Delivery.orderData[channel] ?? {};
    // The patient may just have paid.
    const isFresh = status !== statusCodes.AWAITING_PAYMENT && !utc_isOverXSeconds(lastUpdated, freshFor);
    if (isFresh && !force) {
      setHasInitiallyFetched(true);
      return;
    }
    setRefreshing(!isQuiet);
    if (!isQuiet) setFailed(false);
    let fetched: OrderRecord | undefined;
    running.current = new Promise((resolve) =>
      getOrderData(record, orderid, {
        success: (data) => {
          fetched = data;
          setHasInitiallyFetched(true);
          setFailed(false);
        },
        catch: () => setFailed(true),
        finally: () => {
          running.current = undefined;
          setRefreshing(false);
          // Only now, for who waits asks anew.
          resolve(fetched);
        },
      }),
    );
    return running.current;
  }

  /** Follows a change at the back end, while the screen stays as it is. */
  const catchUp = () => void refresh(true, true);

  const isInFront = useInFront();
  const onFront = useEffectEvent((_: string) => void refresh());
  useEffect(() => {
    if (isInFront) onFront(channel);
  }, [channel, isInFront]);
  useForeground(() => void refresh());
  useOrderChanges(catchUp);
  useLookAgain(failed, order.status, () => refresh(false, true));

  const surveyid = order.surveyinfo?.surveyid;
  const survey = useAppSelector((state) => state.Feedback.allSurveys[surveyid ?? '']);
  useEffect(() => {
    if (surveyid) getSurveyData(surveyid);
  }, [surveyid]);

  const isAccountThatOrdered = !!accountID && accountID === order.accountid;
  const progress = { isStored: !!stored, hasInitiallyFetched, refreshing, failed };
  return { order, ...progress, refresh, catchUp, survey, tokenObject, isAccountThatOrdered };
}

export type OrderDetails = ReturnType<typeof useOrderDetails<KnownOrder>>;
