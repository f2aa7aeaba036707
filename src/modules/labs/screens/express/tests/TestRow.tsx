import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { formatMoney } from '@/core/money';

import type { BreakdownTest } from '../../../express/testItems';

export function Price({ amount = 0, isFaint }: { amount?: number; isFaint?: boolean }) {
  return (
    <View style={styles.price}>
      <Text xClass={['Label1', isFaint ? 'gray200' : 'gray400']}>Price</Text>
      <Text xClass={['Body3', amount <= 0 && 'carrotOrange']}>
        {amount > 0 ? formatMoney(amount) : 'To be determined'}
      </Text>
    </View>
  );
}

export const TestWords = ({ name, hpTestCode, HPESpecialTest, HPERegSRP }: BreakdownTest) => (
  <View style={styles.words}>
    <Text xClass="Body2">{name}</Text>
    <Price amount={hpTestCode && !HPESpecialTest ? HPERegSRP : undefined} />
  </View>
);

/** One test of a doctor's request, with a control at its end. */
export const TestRow = ({ test, children }: { test: BreakdownTest; children?: ReactNode }) => (
  <View style={testFrame}>
    <TestWords {...test} />
    {children}
  </View>
);

export const testFrame = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 10,
  padding: 12,
  borderWidth: 1,
  borderRadius: 8,
  borderColor: Theme.Colors.brand.gray100,
} as const;

const styles = StyleSheet.create({
  words: { flex: 1, gap: 2 },
  price: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
});
