import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { isTessalinePharmacy } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { setUserProperty } from '@/platform/reports/analytics';

/** Returns the partner code of the last medicine order at Tessaline's pharmacy, which has two partner codes. */
function getLastTessalineCode(orders: OrderRecord[] = []): string | undefined {
  const lastOrder = orders.findLast(
    ({ ordertype, partnercode }) => ordertype === 'medicine' && isTessalinePharmacy(partnercode),
  );
  return lastOrder?.partnercode;
}

/** Sends the partner code of the last medicine order at Tessaline's pharmacy to analytics. */
export function AnalyticsTrackOrders() {
  const accountId = useAppSelector((state) => state.Account.accountId);
  const pharmacyCode = useAppSelector((state) => getLastTessalineCode(state.Delivery.allOrders.data));
  useEffect(() => {
    if (accountId && pharmacyCode) void setUserProperty('track_medicine_order', pharmacyCode);
  }, [accountId, pharmacyCode]);
  return null;
}
