import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useModalController } from '@/core/modalStack/contexts';
import { refundFAQModal } from '@/modules/payments/components/ModalRefundFAQ';

type Props = { usedCardCoupon?: boolean; refundedPayment?: boolean };

/** Shows which payments of a booking are refunded. Opens the refund FAQ when pressed. */
export function RefundRedemptionStatusText({
  usedCardCoupon: hasUsedCardOrCoupon,
  refundedPayment: isPaymentRefunded,
}: Props) {
  const modals = useModalController();
  if (!hasUsedCardOrCoupon && !isPaymentRefunded) return null;
  return (
    <Touchable onPress={() => modals.push(refundFAQModal)} style={styles.panel}>
      {hasUsedCardOrCoupon && (
        <Text xClass={['Body4', 'textCenter']}>
          Your gift cards and/or coupons used in this booking will be refunded via your Tessaline wallet.
        </Text>
      )}
      {isPaymentRefunded && <Text xClass={['Body4', 'textCenter']}>Your payment has been refunded. *</Text>}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 20, padding: 10, borderRadius: 5, backgroundColor: Theme.Colors.brand.gray10 },
});
