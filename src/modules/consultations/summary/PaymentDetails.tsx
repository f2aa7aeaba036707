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
  const { total_amount: total, original_total_amount: original = total, redemption_codes = [] } = transaction;
  return (
    <View style={styles.block}>
      <Text role="heading" xClass="Title3">
        {Language.get('txt467')}
      </Text>
      <Line name={Language.get('txt469')} amount={formatPrice(total?.breakdown?.subtotal)} />
      <Line name="Service Charge" amount={formatMoney(original?.breakdown?.service_charge)} />
      {redemption_codes.map(({ redeem_code, discount_type = '', applied_discount_amount }) => (
        <Line
          key={redeem_code}
          name={DiscountTypesNames[discount_type]}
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
        <Text xClass={['Title3', 'greenColor']}>{formatPrice(total?.value)}</Text>
      </View>
    </View>
  );
}

const Line = ({ name, amount }: { name?: string; amount: string }) => (
  <View style={styles.line}>
    <Text xClass={['Body1', 'flex']}>{name}</Text>
    <Text xClass="Body1">{amount}</Text>
  </View>
);

const styles = StyleSheet.create({
  block: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  divider: { width: '100%', minHeight: 8 },
  link: { height: 32 },
});
