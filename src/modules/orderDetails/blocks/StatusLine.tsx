import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toPhil } from '@/core/dates/philippineTime';
import type { Survey } from '@/modules/feedback/schemas';
import { Language } from '@/texts/Language';

type Props = { icon: ReactNode; numbers: string[]; survey?: Survey; children: ReactNode };

/** An order's number over its status. Once the patient has rated the order, the rating takes the status's place. */
export const StatusLine = ({ icon, numbers, survey, children }: Props) => (
  <View style={styles.row}>
    {icon}
    <View style={styles.lines}>
      {numbers.map((number, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: coupons that aren't availed yet have the same line
        <Text key={place} selectable xClass="Title1">
          {number}
        </Text>
      ))}
      {survey?.response
        ? Language.get('txt665', {
            strings: [String(survey.response.orderrating ?? ''), toPhil(survey.responsedate, 'MMM DD, YYYY')],
          })
        : children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  lines: { flex: 1, gap: 5 },
});
