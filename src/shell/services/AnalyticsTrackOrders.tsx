import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { isOwnPharmacy } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { setUserProperty } from '@/platform/reports/analytics';

/** Returns the partner code of the latest medicine order at the app's own pharmacy. This pharmacy has several codes. */
function getLastPharmacyCode(orders: OrderRecord[] = []): string | undefined {
  const lastOrder = orders.findLast(
    ({ ordertype, partnercode }) => ordertype === 'medicine' && isOwnPharmacy(partnercode),
  );
  return lastOrder?.partnercode;
}

/** Tells analytics whether the patient orders medicines from the app's own pharmacy. Renders nothing. */
export function AnalyticsTrackOrders() {
  const accountId = useAppSelector((state) => state.Account.accountId);
  const pharmacyCode = useAppSelector((state) => getLastPharmacyCode(state.Delivery.allOrders.data));
  useEffect(() => {
    if (accountId && pharmacyCode) void setUserProperty('track_medicine_order', pharmacyCode);
  }, [accountId, pharmacyCode]);
  return null;
}
