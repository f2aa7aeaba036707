/*
 * Holds the shared pieces of the price panels for home visits and express bookings. A breakdown
 * component shows `PricesLoadingOrError` until it has fees, then fills `PricePanel` with headings
 * and rows; both accept the failure flag and retry callback that remain of the `useFees` result.
 * Nothing here keeps state or calculates a total, and rows take text that has already been
 * formatted.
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

/** Discounts are in parentheses. By default, negative amounts are discounts. */
export function formatAmount(amount?: number, { isDiscount = (amount ?? 0) < 0 } = {}): string {
  // A missing amount also ends up here by default, and shows as "₱--".
  if (!isDiscount) return formatPrice(amount);
  // The sign is dropped, so 120 and -120 both give (₱120.00). A missing discount counts as 0 and
  // gives (₱0.00).
  const discount = Math.abs(amount ?? 0);
  return `(${formatMoney(discount)})`;
}

type QueryProps = { hasFailed: boolean; retry: () => void };

/**
 * Prices from an earlier request stay visible under the error line when a newer request fails.
 */
export const PricePanel = ({ hasFailed, retry, children }: QueryProps & { children: ReactNode }) => (
  <ShadowPanel style={styles.panel}>
    {hasFailed && <LoadErrorLine contentName="The latest prices" onRetry={retry} />}
    {children}
  </ShadowPanel>
);

/**
 * Without a failure, the request counts as still running. `retry` is offered only after a failure.
 */
export const PricesLoadingOrError = ({ hasFailed, retry }: QueryProps) => (
  <ShadowPanel style={[styles.panel, styles.withoutPrices]}>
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
 * `value` is required text, so callers choose the placeholder for an unknown price, such as "--".
 */
type RowProps = { label?: string; value: string; isTotal?: boolean; colour?: TextClass };

/**
 * Ordinary values wrap at 40% of the row's width. The total has no such limit, because its font is
 * larger and it should not be squeezed.
 */
export function PriceRow({ label, value, isTotal, colour }: RowProps) {
  const textClass = isTotal ? 'Title3' : 'Body1';
  return (
    <View style={styles.row}>
      <Text xClass={[textClass, 'flex']}>{label}</Text>
      <Text xClass={[textClass, colour, 'textRight']} style={isTotal ? undefined : styles.value}>
        {value}
      </Text>
    </View>
  );
}

/** `value` is a text such as "To be determined". The font is small, so that the text fits on two lines. */
export const PendingPriceRow = ({ label, value, isLong }: { label: string; value: string; isLong?: boolean }) => (
  <View style={styles.row}>
    <Text xClass={['Body1', 'flex']}>{label}</Text>
    <Text xClass={['Body3', 'orangeColor', 'textRight']} style={isLong ? styles.longValue : styles.value}>
      {value}
    </Text>
  </View>
);

export const ItemsHeading = () => (
  <View style={styles.row}>
    <Text xClass={['Label1', 'gray400', 'flex']}>Items</Text>
    <Text xClass={['Label1', 'gray400']}>Price / Qty</Text>
  </View>
);

/**
 * The top margin of 10 adds to the panel's gap, so 20 separates this heading from the rows above.
 */
export const PaymentHeading = () => (
  <Text role="heading" xClass="Title3" style={styles.heading}>
    Payment Details
  </Text>
);

export const HorizontalLine = () => <View style={styles.horizontalLine} />;

/**
 * `withoutPrices` is applied on top of `panel`: it keeps the padding and centres the indicator or
 * error in a height of at least 120. `longValue` gives sentences 55% of a row where `value` gives
 * 40%.
 */
const styles = StyleSheet.create({
  panel: { gap: 10, paddingVertical: 20, paddingHorizontal: 15 },
  withoutPrices: { minHeight: 120, alignItems: 'center', justifyContent: 'center' },
  partnership: { alignItems: 'center', gap: 8, marginBottom: 10 },
  row: { flexDirection: 'row', gap: 10 },
  value: { maxWidth: '40%' },
  longValue: { maxWidth: '55%' },
  heading: { marginTop: 10 },
  horizontalLine: { height: 1, marginVertical: 5, backgroundColor: Theme.Colors.brand.gray100 },
});
