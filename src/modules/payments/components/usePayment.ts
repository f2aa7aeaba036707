import { useNavigation, useRoute } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logEvent } from '@/core/logging/logging';
import { removeQuery } from '@/core/logging/redact';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { showError } from '@/core/snackbar/showMessage';
import { isSecureURL } from '@/core/urls';

import { PayForTransactionErrorCodes, StatusCodes, StatusMessages } from '../constants';
import { type PaymentMethodKey, PaymentMethods } from '../paymentMethods';
import { getPaymentPageURL, payForTransaction } from '../service';

const AnalyticsID = 'BookDoctorPayment_PaymentMethodCard';

const closedStatuses: Record<number, string> = {
  [StatusCodes.Void]: 'voided',
  [StatusCodes.Clear]: 'cleared',
  [StatusCodes.Refund]: 'refunded',
};

const showPaymentError = (message = 'Error Occurred') => showError(message);

/** Runs a task. Until the task has ended, nothing else can change the bill, for example by adding a coupon. */
export type RunWithoutBillChanges = (task: () => Promise<void>) => Promise<unknown>;

type Options = {
  billId: string;
  onRefetch?: () => void;
  runWithoutBillChanges?: RunWithoutBillChanges;
};

/**
 * `pay` starts a payment and opens the page where the patient pays. To find out whether the patient has paid, the
 * caller has to fetch the bill again.
 */
export function usePayment({ billId, onRefetch, runWithoutBillChanges = (task) => task() }: Options) {
  const navigation = useNavigation();
  const route = useRoute();
  const openPage = (url: string) =>
    navigation.navigate('Flow__Viewers/Webview', { url, title: 'Bills Payment', isPayment: true });

  async function startPayment(methodKey: PaymentMethodKey, specialMethodName?: string) {
    const paymentMethod = PaymentMethods[methodKey];
    const response = await payForTransaction(paymentMethod, billId, specialMethodName).catch(() => undefined);
    const isFocused = await waitUntilFocusedOrClosed(route);
    if (!isFocused) return;

    const statusCode = response?.status_code;
    if (!response || statusCode === undefined) return showPaymentError();
    const closedStatus = closedStatuses[statusCode];
    if (closedStatus) {
      const message = `This transaction has already been ${closedStatus}! Please refresh the screen.`;
      // `onRefetch` can replace this screen's content. With `fallbackToRoot`, the message stays visible.
      showError(message, { fallbackToRoot: true });
      return onRefetch?.();
    }
    if (PayForTransactionErrorCodes.includes(statusCode)) return showPaymentError(StatusMessages[statusCode]);

    const url = statusCode === StatusCodes.Success ? getPaymentPageURL(response, billId) : '';
    if (!isSecureURL(url)) return showPaymentError();
    logEvent('Click')({ origin: AnalyticsID, url: removeQuery(url), paymentMode: methodKey });
    openPage(url);
  }

  const [pay, isPaymentStarting] = useAsyncAction((methodKey: PaymentMethodKey, specialMethodName?: string) =>
    runWithoutBillChanges(() => startPayment(methodKey, specialMethodName)),
  );
  return { pay, isPaymentStarting, openPage };
}
