import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toPhil } from '@/core/dates/philippineTime';
import type { Survey } from '@/modules/feedback/schemas';
import { Language } from '@/texts/Language';

type Props = {
  icon: ReactNode;
  /** The order number, or the codes of the coupons. */
  titleLines: string[];
  /** The survey in which the patient rates the order. */
  ratingSurvey?: Survey;
  /** The status of the order. */
  children: ReactNode;
};

export const OrderHeader = ({ icon, titleLines, ratingSurvey, children: orderStatus }: Props) => (
  <View style={styles.row}>
    {icon}
    <View style={styles.lines}>
      {titleLines.map((titleLine, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: several coupons can have the same text
        <Text key={index} selectable xClass="Title1">
          {titleLine}
        </Text>
      ))}
      {ratingSurvey?.response ? renderRating(ratingSurvey) : orderStatus}
    </View>
  </View>
);

function renderRating({ response, responsedate }: Survey) {
  const rating = String(response?.orderrating ?? '');
  const date = toPhil(responsedate, 'MMM DD, YYYY');
  return Language.get('txt665', { strings: [rating, date] });
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  lines: { flex: 1, gap: 5 },
});
