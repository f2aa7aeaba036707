import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useForeground } from '@/core/hooks/useForeground';
import { useInFront } from '@/core/hooks/useInFront';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { whenInFront } from '@/core/navigation/whenInFront';
import { tellError } from '@/core/snackbar/tell';
import { AddressBookService } from '@/modules/orders/addressBook/service';
import { BasketService } from '@/modules/orders/basket/service';
import { OrdersService } from '@/modules/orders/OrdersService';
import type { OrderRecord } from '@/modules/orders/replies';
import { useOrderChanges } from '@/modules/orders/useOrderChanges';
import { reordered } from '@/modules/pharmacy/components/Reorder';
import { openBasket } from '@/modules/pharmacy/openBasket';

import { useLookAgain } from '../../frame/useLookAgain';

/** One order, kept up to date while its screen is open. One fetch or reorder runs at a time. */
export function useLiveOrder(orderid: string) {
  const navigation = useNavigation();
  const route = useRoute();
  const stillOpen = useStillOpen();
  const [order, setOrder] = useState<OrderRecord>();
  const [ready, setReady] = useState(false);
  const [isBusy, setBusy] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const flight = useRef({ isUnderWay: false, hasMissedChange: false }).current;

  async function alone(work: () => Promise<unknown>) {
    if (flight.isUnderWay) return;
    flight.isUnderWay = true;
    setBusy(true);
    await work();
    flight.isUnderWay = false;
    setBusy(false);
    if (flight.hasMissedChange && stillOpen()) void getOrderDetails();
  }

  const getOrderDetails = (): Promise<void> =>
    alone(async () => {
      flight.hasMissedChange = false;
      // For the name of the place, which may follow.
      AddressBookService.getAllEntries().catch(() => {});
      const fetched = await OrdersService.getSpecificOrder(orderid).catch(() => undefined);
      if (fetched) setOrder(fetched);
      setHasFailed(!fetched);
      setReady(true);
    });

  const reorder = () =>
    alone(() =>
      BasketService.reorder(orderid).then(
        async () => (await whenInFront(route)) && openBasket(navigation, reordered),
        () => tellError('Transaction failed to add to basket'),
      ),
    );

  const isInFront = useInFront();
  const onFocus = useEffectEvent(getOrderDetails);
  useEffect(() => {
    if (isInFront) void onFocus();
  }, [isInFront]);
  useForeground(getOrderDetails);
  useOrderChanges(() => {
    flight.hasMissedChange = true;
    void getOrderDetails();
  });
  useLookAgain(hasFailed, order?.status, getOrderDetails);

  return { order, ready, isBusy, getOrderDetails, reorder };
}
