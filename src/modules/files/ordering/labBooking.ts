import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { checkStatusInCancelledGroup } from '@/modules/orders/status/stages';
import type { ViewerParams } from '@/modules/viewers/types';
import { Language } from '@/texts/Language';

/** Returns the texts with which a lab request offers to book its tests at the partner laboratory. */
export function getLabBookingTexts({
  isExpressLane,
  isBooked = false,
}: {
  isExpressLane: boolean;
  isBooked?: boolean;
}) {
  if (isExpressLane) {
    return { title: 'Zephrun Express Lane', buttonText: isBooked ? 'View Lab Booking' : 'Book a Lab Test' };
  }
  const textIfBooked = Language.get('txt253');
  const textIfNotBooked = Language.get('txt222');
  return { title: Language.get('txt155'), buttonText: isBooked ? textIfBooked : textIfNotBooked };
}

type LabRequest = Pick<ViewerParams, 'uploadid' | 'orderid'>;

/**
 * Returns the texts that offer to book the requested tests, or to view the booking. Ignores a cancelled booking, so
 * that the patient can book again.
 */
export function useLabBooking(labRequest: LabRequest) {
  const isExpressLane = useFeatureFlagSelector((flags) => flags.app_vxhpexpress);
  const orderid = useAppSelector((state) => getActiveBookingId(labRequest, state));
  return { ...getLabBookingTexts({ isExpressLane, isBooked: !!orderid }), orderid };
}

function getActiveBookingId({ uploadid = '', orderid }: LabRequest, { Files, Delivery }: RootState) {
  // The given `orderid` can be outdated, for example in a chat message. The stored file has the newest `orderid`.
  const bookingIds = [Files.cache.all[uploadid]?.orderid, orderid];
  return bookingIds.find((bookingId) => bookingId && !isOrderCancelled(bookingId, Delivery));
}

function isOrderCancelled(searchedId: string, { allOrders, orderData }: RootState['Delivery']): boolean {
  const orders = [...(allOrders.data ?? []), ...Object.values(orderData)];
  return orders.some(({ orderid, status }) => orderid === searchedId && checkStatusInCancelledGroup(status));
}
