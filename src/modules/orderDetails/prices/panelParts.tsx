/*
 * Turns amounts into text and supplies the stateless pieces of a price panel. The caller passes
 * the state of its request to `PricePanel` when it has prices and to `NoPrices` when it has none;
 * both take the same props. Rows expect finished text, so amounts go through `moneyText` first,
 * which drops the minus sign of a negative amount: -200 becomes (₱200.00).
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { formatMoney, formatPrice } from '@/core/money';
import { Language } from '@/texts/Language';

/** What is taken off stands in parentheses. */
export const moneyText = (amount?: number, asDiscount = (amount ?? 0) < 0): string =>
  asDiscount ? `(${formatMoney(Math.abs(amount ?? 0))})` : formatPrice(amount);

/**
 * `hasFailed` being false doesn't mean that prices exist: `NoPrices` then shows the activity
 * indicator.
 */
type Request = { hasFailed: boolean; retry: () => void };

/**
 * A failure adds a line above the children and doesn't replace them, so prices that were already
 * loaded stay readable beside the retry action.
 */
export const PricePanel = ({ hasFailed, retry, children }: Request & { children: ReactNode }) => (
  <ShadowPanel style={styles.panel}>
    {hasFailed && <LoadErrorLine contentName="The latest prices" onRetry={retry} />}
    {children}
  </ShadowPanel>
);

/** In place of prices that are on their way, or didn't come. */
export const NoPrices = ({ hasFailed, retry }: Request) => (
  <ShadowPanel style={[styles.panel, styles.waiting]}>
    {hasFailed ? (
      <>
        <Text role="alert" xClass={['Paragraph1', 'textCenter']}>
          Unable to fetch payment breakdown
        </Text>
        <Button xClass="btn004Blue" title="Retry" onPress={retry} />
      </>
    ) : (
      <ActivityIndicator />
    )}
  </ShadowPanel>
);

export const Partnership = ({ children }: { children: ReactNode }) => (
  <View style={styles.partnership}>
    <Text xClass={['Label1', 'textCenter']}>{Language.get('txt798')}</Text>
    {children}
  </View>
);

/**
 * `look` sets the text class of both label and value, whereas `colour` affects the value alone.
 */
type RowProps = { label?: string; value: string; look?: TextClass; colour?: TextClass };

/**
 * The value is held to 40% of the row, so that a long one wraps and leaves room for the label.
 * `Title3` lifts this limit for its larger text.
 */
export const PriceRow = ({ label, value, look = 'Body1', colour }: RowProps) => (
  <View style={styles.row}>
    <Text xClass={[look, 'flex']}>{label}</Text>
    <Text xClass={[look, colour, 'textRight']} style={look === 'Title3' ? undefined : styles.value}>
      {value}
    </Text>
  </View>
);

/** Words in place of a price. They are set smaller, so that two lines hold them on a narrow phone. */
export const OpenPriceRow = ({ label, value, isLong }: { label: string; value: string; isLong?: boolean }) => (
  <View style={styles.row}>
    <Text xClass={['Body1', 'flex']}>{label}</Text>
    <Text xClass={['Body3', 'orangeColor', 'textRight']} style={isLong ? styles.longValue : styles.value}>
      {value}
    </Text>
  </View>
);

/**
 * Uses the same row style and `flex` class as the price rows, so that the headings stand over
 * their columns.
 */
export const ItemsHeading = () => (
  <View style={styles.row}>
    <Text xClass={['Label1', 'gray400', 'flex']}>Items</Text>
    <Text xClass={['Label1', 'gray400']}>Price / Qty</Text>
  </View>
);

export const PaymentHeading = () => (
  <Text role="heading" xClass="Title3" style={styles.heading}>
    Payment Details
  </Text>
);

/**
 * The margin of 5 adds to the panel's gap of 10, which leaves 15 above and below the line.
 */
export const Rule = () => <View style={styles.rule} />;

const styles = StyleSheet.create({
  panel: { gap: 10, paddingVertical: 20, paddingHorizontal: 15 },
  waiting: { minHeight: 120, alignItems: 'center', justifyContent: 'center' },
  partnership: { alignItems: 'center', gap: 8, marginBottom: 10 },
  row: { flexDirection: 'row', gap: 10 },
  value: { maxWidth: '40%' },
  longValue: { maxWidth: '55%' },
  heading: { marginTop: 10 },
  rule: { height: 1, marginVertical: 5, backgroundColor: Theme.Colors.brand.gray100 },
});
