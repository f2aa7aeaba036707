import Ticket from '@tabler/icons/filled/ticket.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Divider } from '@/components/widgets/dividers/Divider';
import { formatMoney, formatPrice } from '@/core/money';
import { DiscountTypesNames } from '@/modules/payments/constants';
import type { CheckoutTransaction } from '@/modules/payments/schemas';
import { Language } from '@/texts/Language';

type Props = { transaction: Partial<CheckoutTransaction>; onAddRedeemable?: () => void };

export function PaymentDetails({ transaction, onAddRedeemable }: Props) {
  const { total_amount: totalAmount, original_total_amount: totalBeforeDiscounts = totalAmount } = transaction;
  const redemptions = transaction.redemption_codes ?? [];
  return (
    <View style={styles.container}>
      <Text role="heading" xClass="Title3">
        {Language.get('txt467')}
      </Text>
      <AmountLine label={Language.get('txt469')} amount={formatPrice(totalAmount?.breakdown?.subtotal)} />
      <AmountLine label="Service Charge" amount={formatMoney(totalBeforeDiscounts?.breakdown?.service_charge)} />
      {redemptions.map(({ redeem_code, discount_type = '', applied_discount_amount }) => (
        <AmountLine
          key={redeem_code}
          label={DiscountTypesNames[discount_type]}
          amount={`- ${formatMoney(applied_discount_amount)}`}
        />
      ))}
      {onAddRedeemable && (
        <Touchable onPress={onAddRedeemable} style={[styles.line, styles.link]}>
          <Ticket aria-hidden width={17} height={17} color={Theme.Colors.brand.dodgerblue} />
          <Text xClass={['Hyperlink1', 'dodgerblue']}>Add a Coupon or Gift Card?</Text>
        </Touchable>
      )}
      <Divider containerStyle={styles.divider} />
      <View style={styles.line}>
        <Text xClass={['Title3', 'flex']}>{Language.get('txt468')}</Text>
        <Text xClass={['Title3', 'greenColor']}>{formatPrice(totalAmount?.value)}</Text>
      </View>
    </View>
  );
}

const AmountLine = ({ label, amount }: { label?: string; amount: string }) => (
  <View style={styles.line}>
    <Text xClass={['Body1', 'flex']}>{label}</Text>
    <Text xClass="Body1">{amount}</Text>
  </View>
);

const styles = StyleSheet.create({
  container: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  divider: { width: '100%', minHeight: 8 },
  link: { height: 32 },
});
