/*
 * Draws a test as a bordered row with its name and price, and decides when a price can be shown as
 * a number.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { formatMoney } from '@/core/money';

import type { BreakdownTest } from '../../../express/testItems';

type PriceProps = { amount?: number; isFaint?: boolean };

/**
 * A missing amount counts as 0, and amounts of 0 or less read "To be determined". So 250 is
 * formatted as money, but undefined is not.
 */
export function Price({ amount = 0, isFaint }: PriceProps) {
  const hasPrice = amount > 0;
  return (
    <View style={styles.price}>
      <Text xClass={['Label1', isFaint ? 'gray200' : 'gray400']}>Price</Text>
      <Text xClass={['Body3', !hasPrice && 'carrotOrange']}>{hasPrice ? formatMoney(amount) : 'To be determined'}</Text>
    </View>
  );
}

export function TestNameAndPrice({
  name,
  hpTestCode,
  HPESpecialTest: isSpecialTest,
  HPERegSRP: regularPrice,
}: BreakdownTest) {
  // A test without a code, or a special one, gets no amount even if `regularPrice` is set, so
  // `Price` shows its fallback text.
  const isPriceKnown = hpTestCode && !isSpecialTest;
  return (
    <View style={styles.nameAndPrice}>
      <Text xClass="Body2">{name}</Text>
      <Price amount={isPriceKnown ? regularPrice : undefined} />
    </View>
  );
}

export const TestRow = ({ test, children }: { test: BreakdownTest; children?: ReactNode }) => (
  <View style={testRowStyle}>
    <TestNameAndPrice {...test} />
    {children}
  </View>
);

/**
 * Exported because the checkboxes of the restore modal use the same look. `as const` keeps values
 * such as 'row' as literal types, which style props require.
 */
export const testRowStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 10,
  padding: 12,
  borderWidth: 1,
  borderRadius: 8,
  borderColor: Theme.Colors.brand.gray100,
} as const;

const styles = StyleSheet.create({
  nameAndPrice: { flex: 1, gap: 2 },
  price: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
});
