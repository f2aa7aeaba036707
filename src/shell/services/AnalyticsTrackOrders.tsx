import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { setUserProperty } from '@/platform/analytics';

type Order = { ordertype?: string; partnercode?: string };

const ownPharmacies = ['didazedizu', 'didazedizu2'];

/** The code under which the app's own pharmacy got the last medicine order. */
const lastPharmacy = (orders: Order[] = []) =>
  orders.findLast(({ ordertype, partnercode = '' }) => ordertype === 'medicine' && ownPharmacies.includes(partnercode))
    ?.partnercode;

/** Tells analytics who orders medicines from the app's own pharmacy; draws nothing. */
export function AnalyticsTrackOrders() {
  const accountId = useAppSelector((state) => state.Account.accountId);
  const pharmacy = useAppSelector((state) => lastPharmacy(state.Delivery.allOrders.data as Order[] | undefined));
  useEffect(() => {
    if (accountId && pharmacy) void setUserProperty('track_medicine_order', pharmacy);
  }, [accountId, pharmacy]);
  return null;
}
