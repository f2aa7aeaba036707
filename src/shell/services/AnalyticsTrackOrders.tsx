import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { isTessalinePharmacy } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { setUserProperty } from '@/platform/reports/analytics';

/** Returns the partner code of the last medicine order at the app's own pharmacy, which has two codes. */
function getLastOwnPharmacyCode(orders: OrderRecord[] = []): string | undefined {
  const lastOrder = orders.findLast(
    ({ ordertype, partnercode }) => ordertype === 'medicine' && isTessalinePharmacy(partnercode),
  );
  return lastOrder?.partnercode;
}

/** Sends the partner code of the last medicine order at the app's own pharmacy to analytics. Renders nothing. */
export function AnalyticsTrackOrders() {
  const accountId = useAppSelector((state) => state.Account.accountId);
  const ownPharmacyCode = useAppSelector((state) => getLastOwnPharmacyCode(state.Delivery.allOrders.data));
  useEffect(() => {
    if (accountId && ownPharmacyCode) void setUserProperty('track_medicine_order', ownPharmacyCode);
  }, [accountId, ownPharmacyCode]);
  return null;
}
