import { useNavigation, useRoute } from '@react-navigation/native';
import { useRef } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import type { ChatItem } from '@/modules/messaging/chatItem';
import { createMessage, sendMessage } from '@/modules/messaging/sendMessage';
import { statusCodes } from '@/modules/orders/constants';
import { snackBar_Lang } from '@/modules/orders/helpers';
import { cancelMedicineOrder } from '@/modules/orders/reportService';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getAccountOrders } from '@/modules/orders/service';

import { useFetchOrderFiles } from '../documents';
import type { OrderDetails } from '../useOrderDetails';
import { useReport } from './useReport';

/** The press handlers of the buttons below a booking's status. */
export type BookingActions = Record<
  `func__${'cancelBooking' | 'requestChanges' | 'messageTessaline' | 'reportIssue' | 'showFiles'}`,
  () => void
>;

export const isAllowedToCancel = ({ status }: OrderRecord): boolean =>
  status === statusCodes.PENDING || status === statusCodes.AWAITING_PAYMENT;

type CancelOrder = (reason?: string) => void;

/** `confirmCancellation` asks the patient, and calls `cancelOrder` if the patient agrees. */
export function useBookingActions(details: OrderDetails, confirmCancellation: (cancelOrder: CancelOrder) => unknown) {
  const { order, tokenObject, refresh } = details;
  const { orderid = '' } = order;
  const navigation = useNavigation();
  const route = useRoute();
  const { onReportIssue, isReportingIssue } = useReport(details);

  useFetchOrderFiles(orderid, tokenObject);

  const [cancelOrder, isCancelling] = useAsyncAction(async (reason?: string) => {
    try {
      await cancelMedicineOrder(tokenObject, { orderid, reason });
    } catch {
      return showMessage(snackBar_Lang.cancellationFailed);
    }
    getAccountOrders().catch(() => {});
    await refresh();
  });

  const [handleCancel] = useAsyncAction(async () => {
    // Fetch the latest status first, because a confirmed booking can't be cancelled.
    const latestOrder = await refresh();
    const isScreenOpen = await waitUntilFocusedOrClosed(route);
    if (!isScreenOpen) return;
    if (!latestOrder) {
      showMessage(snackBar_Lang.cancellationFailed);
      return;
    }
    if (isAllowedToCancel(latestOrder)) confirmCancellation(cancelOrder);
  });

  const navigateToOrderChat = () =>
    navigation.navigate('Flow__Chat/OrderChatScreen', order, { merge: true, pop: true });

  // Keep the message for a retry, because its ids let the back end recognise a duplicate.
  const unsentMessageRef = useRef<ChatItem>(undefined);
  const [requestChanges] = useAsyncAction(async () => {
    const text = 'Sent Request for Changes';
    const message = unsentMessageRef.current ?? { ...createMessage(text), text, orderid, msgtype: 'msg' };
    unsentMessageRef.current = message;
    try {
      await sendMessage({ type: 'order', orderid, token: { token: '' } }, message);
    } catch {
      return showError('Sorry, there was an error with sending your request. Please try again.');
    }
    unsentMessageRef.current = undefined;
    const isScreenOpen = await waitUntilFocusedOrClosed(route);
    if (isScreenOpen) navigateToOrderChat();
  });

  const actions: BookingActions = {
    func__cancelBooking: handleCancel,
    func__requestChanges: requestChanges,
    func__messageTessaline: navigateToOrderChat,
    func__reportIssue: onReportIssue,
    func__showFiles: () => navigation.navigate('Tabbed/Files', { currentState: 'LABTESTS' }),
  };
  return { actions, isSending: isCancelling || isReportingIssue };
}
