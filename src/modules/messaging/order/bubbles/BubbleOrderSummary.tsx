import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { formatPrice } from '@/core/money';

import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { orderSummarySchema, useJSONMessage } from '../messageSchemas';
import { getOrderedItems, summaryIntro } from '../summary';
import { Paragraph } from './parts';

export function BubbleOrderSummary(props: BubbleProps) {
  const summary = useJSONMessage(props.currentMessage.msg, orderSummarySchema);
  if (!summary) return null;

  const orderedItems = getOrderedItems(summary);
  const subtotal = orderedItems.reduce((sum, { price }) => sum + price, 0);
  return (
    <DefaultBubble {...props}>
      <Paragraph>{summaryIntro}</Paragraph>
      {orderedItems.map(({ key, name, price }) => (
        <View key={key} style={styles.row}>
          <Text xClass={['Body3', 'flexShrink']}>
            - <Text xClass={['Body3', 'bold']}>{name}</Text>
          </Text>
          <Text xClass={['Body3', 'bold']} style={styles.price}>
            {formatPrice(price)}
          </Text>
        </View>
      ))}
      <View style={styles.totals}>
        <AmountRow label="Subtotal" amount={subtotal} />
        <AmountRow label="Vat Disc." amount={-summary.vatdiscount} />
        <AmountRow label="Sales Disc." amount={-summary.salesdiscount} />
        <AmountRow label="Service Fees" amount={summary.fees + summary.deliveryfee} />
        <AmountRow label="TOTAL" amount={summary.totalamountafterdiscount} isBold />
      </View>
      <Paragraph>
        Orders can be paid through GCash or PayMaya. We will arrange for delivery upon receipt of payment.
      </Paragraph>
    </DefaultBubble>
  );
}

/** Shows nothing for an amount of 0, and "₱--" for a missing amount. */
function AmountRow({ label, amount, isBold }: { label: string; amount?: number; isBold?: boolean }) {
  if (amount === 0) return null;
  const isNegative = amount !== undefined && amount < 0;
  return (
    <View style={styles.row}>
      <Text xClass={['Body3', isBold && 'bold']}>{label}</Text>
      <Text xClass="Body3">{isNegative ? `- ${formatPrice(-amount)}` : formatPrice(amount)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  price: { flexShrink: 0 },
  totals: { alignSelf: 'flex-end', minWidth: '50%', gap: 2, marginVertical: 5 },
});
