import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Looping } from '@/components/widgets/motion/Looping';

import { type CheckoutForm, useCheckoutFormSelector } from './form';

type Props = { fieldName: keyof CheckoutForm; title: string; children: ReactNode };

export function FormField({ fieldName, title, children }: Props) {
  const { valid, required, errorMessage } = useCheckoutFormSelector((form) => form[fieldName]);
  const isInvalid = valid === false;
  return (
    <View style={styles.field}>
      <Text aria-live="polite" xClass={['Title3', isInvalid && 'crimson']}>
        {title}
        {required && <Text xClass={['Title3', 'crimson']}>*</Text>}
        {isInvalid && <Text xClass={['Label1', 'crimson']}> ({errorMessage || 'This field is required'})</Text>}
      </Text>
      {children}
    </View>
  );
}

type CardProps = {
  onPress: () => void;
  disabled?: boolean;
  invalid?: boolean;
  /** For a card that contains a button with the same action. */
  isSkippedByScreenReaders?: boolean;
  children: ReactNode;
};

export const FieldCard = ({ invalid, isSkippedByScreenReaders, ...touchableProps }: CardProps) => (
  <Touchable
    {...(isSkippedByScreenReaders && accessibleGroupProps)}
    {...touchableProps}
    style={[styles.card, invalid && styles.invalid]}
  />
);

const pulseFrames = [
  { offset: 0, opacity: 1, scale: 1 },
  { offset: 0.5, opacity: 0.4, scale: 1 },
  { offset: 1, opacity: 1, scale: 1 },
];

export const Placeholder = ({ heights }: { heights: number[] }) => (
  <View role="progressbar" aria-label="Loading">
    <Looping frames={pulseFrames} duration={1200} style={styles.bars}>
      {heights.map((height, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the bars have no other id
        <View key={index} style={[styles.bar, { height }, index === 0 && styles.firstBar]} />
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
  firstBar: { width: '60%' },
});
