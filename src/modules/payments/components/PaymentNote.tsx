/*
 * Renders a warning heading and a text that contains the formatted fee. The component is memoized,
 * so a parent's new render doesn't repeat its work while `fee` is the same.
 */
import WarningIcon from '@tabler/icons/outline/help-triangle.svg';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { formatShortPesos } from '@/core/money';
import { Language } from '@/texts/Language';

/** Explains what happens to the payment if the doctor doesn't confirm the booking. */
export const PaymentNote = memo(function PaymentNote({ fee = 0 }: { fee?: number }) {
  // A missing `fee` is formatted as 0, but the default doesn't apply to `null`.
  return (
    <View style={styles.note}>
      <View style={styles.row}>
        <WarningIcon aria-hidden width={24} height={24} color={Theme.Colors.brand.carrotOrange} />
        <Text role="heading" xClass={['Title1', 'flexShrink']}>
          {Language.get('txt493')}
        </Text>
      </View>
      <Text xClass="Body1">{Language.get('txt494', { numbers: [formatShortPesos(fee)] })}</Text>
    </View>
  );
});

const styles = StyleSheet.create({ note: { gap: 10 }, row: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
