import { useNavigation, useRoute } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logEvent } from '@/core/logging/logging';
import { withoutQuery } from '@/core/logging/redact';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { showError } from '@/core/snackbar/showMessage';
import { isSecureURL } from '@/core/urls';

import { PayForTransactionErrorCodes, StatusCodes, StatusMessages } from '../constants';
import { type PaymentMethodKey, PaymentMethods } from '../paymentMethods';
import { payForTransaction, paymentPageOf } from '../service';

const AnalyticsID = 'BookDoctorPayment_PaymentMethodCard';

const closedAs: Record<number, string> = {
  [StatusCodes.Void]: 'voided',
  [StatusCodes.Clear]: 'cleared',
  [StatusCodes.Refund]: 'refunded',
};

const tell = (message = 'Error Occurred') => showError(message);

export type WhileBillStays = (start: () => Promise<void>) => Promise<unknown>;

const atOnce: WhileBillStays = (start) => start();

/** Starts a payment at the gateway and opens its page. How it ends is for whoever reloads the bill to find out. */
export function usePayment(bill: string, onRefetch?: () => void, whileBillStays = atOnce) {
  const navigation = useNavigation();
  const route = useRoute();
  const openPage = (url: string) =>
    navigation.navigate('Flow__Viewers/Webview', { url, title: 'Bills Payment', isPayment: true });

  async function start(paymentMode: PaymentMethodKey, specialName?: string) {
    const start = await payForTransaction(PaymentMethods[paymentMode], bill, specialName).catch(() => undefined);
    if (!(await waitForFocus(route))) return;
    const code = start?.status_code;
    if (!start || code === undefined) return tell();
    if (closedAs[code]) {
      // The reload may take these tiles away, and their message with them.
      showError(`This transaction has already been ${closedAs[code]}! Please refresh the screen.`, {
        fallbackToRoot: true,
      });
      return onRefetch?.();
    }
    if (PayForTransactionErrorCodes.includes(code)) return tell(StatusMessages[code]);

    const url = code === StatusCodes.Success ? paymentPageOf(start, bill) : '';
    if (!isSecureURL(url)) return tell();
    logEvent('Click')({ origin: AnalyticsID, url: withoutQuery(url), paymentMode });
    openPage(url);
  }
  const [pay, isStarting] = useAsyncAction((...method: Parameters<typeof start>) =>
    whileBillStays(() => start(...method)),
  );
  return { pay, isStarting, openPage };
}
