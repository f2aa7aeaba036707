import { useNavigation, useRoute } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { formatMoney } from '@/core/money';
import { StackActions } from '@/core/navigation/StackActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { ModalButtons } from '@/modules/modals/ModalButtons';
import { PaymentMethodKeys } from '@/modules/payments/paymentMethods';

import { GiftCardTabIDs } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { refundRequest } from '../../service';

type Params = {
  code: string;
  amount?: number;
  paymentMethod?: string;
};

/** Returns the text after the amount: "₱500.00 will be sent back to your GCash account. …" */
export function getRefundString(paymentMethod = ''): string {
  switch (paymentMethod.toUpperCase()) {
    case PaymentMethodKeys.GCash:
      return 'will be sent back to your GCash account. Refunds are typically instant but may take up to 7 business days to reflect in your account. Once processed, refunds cannot be reversed.';
    case PaymentMethodKeys.Card:
    case 'VISA':
    case 'MASTER-CARD':
      return 'will be sent back to your credit/debit card. Refunds may take 30-45 business days to reflect in your account. For follow-ups, please contact your card provider. Once processed, refunds cannot be reversed.';
    case PaymentMethodKeys.GrabPay:
      return 'will be sent back to your GrabPay account. Refunds may take 3-5 business days to reflect in your account. Once processed, refunds cannot be reversed.';
    default:
      return 'will be processed and returned to your original payment method. Refund times may vary depending on the issuing bank or payment method used.';
  }
}

function RefundRequest({ modal: { params, close } }: ModalContentProps<Params>) {
  const navigation = useNavigation();
  const route = useRoute();
  const [confirmRefund, isRefunding] = useAsyncAction(async () => {
    try {
      await refundRequest(params.code);
    } catch {
      return showError('Error Occurred');
    }
    showSuccess('Your request is successful.', { fallbackToRoot: true });
    // Another screen, such as an incoming call, can cover this screen. Wait until that screen is closed.
    const isStillOpen = await waitUntilFocusedOrClosed(route);
    if (!isStillOpen) return;
    close();
    // Go back to the list and close the detail screen, because the refunded gift card is no longer available.
    navigation.dispatch(StackActions.popTo(ScreenNames.GiftCardsAll, { id: GiftCardTabIDs.Past }));
  });

  return (
    <ModalPanel>
      <Text role="heading" xClass={['Title1', 'mb10']}>
        Request for a Refund?
      </Text>
      <Text xClass="Paragraph1">
        <Text xClass={['Paragraph1', 'bold']}>{formatMoney(params.amount)}</Text>{' '}
        {getRefundString(params.paymentMethod)}
      </Text>
      <ModalButtons>
        <Button xClass="btn004Unselected" title="Cancel" disabled={isRefunding} onPress={close} />
        <Button xClass="btn004Blue" title="Confirm" isLoading={isRefunding} onPress={confirmRefund} />
      </ModalButtons>
    </ModalPanel>
  );
}

export const refundRequestModal: ModalSettings<Params> = {
  name: 'Modal__WalletRefundRequest',
  component: RefundRequest,
  getId: ({ params }) => params?.code,
  options: { disableBackgroundExit: true },
};
