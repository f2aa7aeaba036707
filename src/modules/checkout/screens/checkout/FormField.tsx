import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Looping } from '@/components/widgets/motion/Looping';

import { type CheckoutForm, useCheckoutFormSelector } from './form';

type Props = { fieldName: keyof CheckoutForm; title: string; children: ReactNode };

/** The title of a field, with what is wrong with it. */
export function FormField({ fieldName, title, children }: Props) {
  const { valid, required, errorMessage } = useCheckoutFormSelector((form) => form[fieldName]);
  return (
    <View style={styles.field}>
      <Text aria-live="polite" xClass={['Title3', valid === false && 'crimson']}>
        {title}
        {required && <Text xClass={['Title3', 'crimson']}>*</Text>}
        {valid === false && <Text xClass={['Label1', 'crimson']}> ({errorMessage || 'This field is required'})</Text>}
      </Text>
      {children}
    </View>
  );
}

type CardProps = {
  onPress: () => void;
  disabled?: boolean;
  invalid?: boolean;
  hasButton?: boolean;
  children: ReactNode;
};

export const FieldCard = ({ invalid, hasButton, ...card }: CardProps) => (
  <Touchable {...(hasButton && pressableGroupProps)} {...card} style={[styles.card, invalid && styles.invalid]} />
);

const glimmer = [1, 0.4, 1].map((opacity, place) => ({ offset: place / 2, opacity, scale: 1 }));

/** Bars of these heights, in place of lines that are still loading. */
export const Placeholder = ({ heights }: { heights: number[] }) => (
  <View role="progressbar" aria-label="Loading">
    <Looping frames={glimmer} duration={1200} style={styles.bars}>
      {heights.map((height, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a bar is known by its place
        <View key={place} style={[styles.bar, { height }, !place && styles.short]} />
      ))}
    </Looping>
  </View>
);

const { gray100, gray200, crimson } = Theme.Colors.brand;

const styles = StyleSheet.create({
  field: { gap: 10 },
  card: { padding: 15, gap: 15, borderWidth: 1, borderRadius: 10, borderColor: gray200 },
  invalid: { borderColor: crimson },
  bars: { gap: 6 },
  bar: { borderRadius: 5, backgroundColor: gray100 },
  short: { width: '60%' },
});
