import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { formatPrice } from '@/core/money';

import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { orderSummarySchema, useJSONMessage } from '../messageSchemas';
import { getOrderedItems, summaryIntro } from '../summary';
import { Paragraph } from './parts';

/** What the pharmacist is about to send, as a receipt. */
export function BubbleOrderSummary(props: BubbleProps) {
  const summary = useJSONMessage(props.currentMessage.msg, orderSummarySchema);
  if (!summary) return null;

  const lines = getOrderedItems(summary);
  const subtotal = lines.reduce((sum, { price }) => sum + price, 0);
  return (
    <DefaultBubble {...props}>
      <Paragraph>{summaryIntro}</Paragraph>
      {lines.map(({ key, name, price }) => (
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
        <Total label="Subtotal" value={subtotal} />
        <Total label="Vat Disc." value={-summary.vatdiscount} />
        <Total label="Sales Disc." value={-summary.salesdiscount} />
        <Total label="Service Fees" value={summary.fees + summary.deliveryfee} />
        <Total label="TOTAL" value={summary.totalamountafterdiscount} isBold />
      </View>
      <Paragraph>
        Orders can be paid through GCash or PayMaya. We will arrange for delivery upon receipt of payment.
      </Paragraph>
    </DefaultBubble>
  );
}

function Total({ label, value, isBold }: { label: string; value?: number; isBold?: boolean }) {
  if (value === 0) return null;
  return (
    <View style={styles.row}>
      <Text xClass={['Body3', isBold && 'bold']}>{label}</Text>
      <Text xClass="Body3">{value && value < 0 ? `- ${formatPrice(-value)}` : formatPrice(value)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  price: { flexShrink: 0 },
  totals: { alignSelf: 'flex-end', minWidth: '50%', gap: 2, marginVertical: 5 },
});
