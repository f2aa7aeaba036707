import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { isOwnPharmacy } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { setUserProperty } from '@/platform/reports/analytics';

/** The code under which the app's own pharmacy got the last medicine order. */
const lastPharmacy = (orders: OrderRecord[] = []) =>
  orders.findLast(({ ordertype, partnercode }) => ordertype === 'medicine' && isOwnPharmacy(partnercode))?.partnercode;

/** Tells analytics who orders medicines from the app's own pharmacy; draws nothing. */
export function AnalyticsTrackOrders() {
  const accountId = useAppSelector((state) => state.Account.accountId);
  const pharmacy = useAppSelector((state) => lastPharmacy(state.Delivery.allOrders.data));
  useEffect(() => {
    if (accountId && pharmacy) void setUserProperty('track_medicine_order', pharmacy);
  }, [accountId, pharmacy]);
  return null;
}
