import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { checkStatusInCancelledGroup } from '@/modules/orders/status/stages';
import type { ViewerParams } from '@/modules/viewers/types';
import { Language } from '@/texts/Language';

/** What the partner laboratory offers for a lab request: a discount, or its express lane. */
export const labOffer = (isExpress: boolean, orderid?: string) =>
  isExpress
    ? { title: 'Zephrun Express Lane', buttonText: orderid ? 'View Lab Booking' : 'Book a Lab Test' }
    : { title: Language.get('txt155'), buttonText: Language.get(orderid ? 'txt253' : 'txt222') };

type LabRequest = Pick<ViewerParams, 'uploadid' | 'orderid'>;

/** The same for one request, with the `orderid` of its booking. One that was cancelled can be booked again. */
export function useLabOffer(request: LabRequest) {
  const isExpress = useFeatureFlagSelector((flags) => flags.app_vxhpexpress);
  const orderid = useAppSelector((state) => bookingOf(request, state));
  return { ...labOffer(isExpress, orderid), orderid };
}

/** A message or an open viewer may still name the booking before the last. */
const bookingOf = ({ uploadid = '', orderid }: LabRequest, { Files, Delivery }: RootState) =>
  [Files.cache.all[uploadid]?.orderid, orderid].find((id) => id && !isCancelled(id, Delivery));

const isCancelled = (id: string, { allOrders, orderData }: RootState['Delivery']): boolean =>
  [...(allOrders.data ?? []), ...Object.values(orderData)].some(
    ({ orderid, status }) => orderid === id && checkStatusInCancelledGroup(status),
  );
