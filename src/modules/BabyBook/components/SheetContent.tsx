/*
 * Stacks a sheet's content above one full-width button; `disabled` sets both the button's look and
 * its behaviour, because the class alone would not stop presses. Omitting it leaves the button
 * enabled.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';

type Props = { buttonTitle: string; disabled?: boolean; onPress: () => void; children: ReactNode };

export const SheetContent = ({ buttonTitle, disabled, onPress, children }: Props) => (
  <View style={styles.content}>
    {children}
    <Button
      xClass={disabled ? 'btn004BlueDisabled' : 'btn004Blue'}
      title={buttonTitle}
      disabled={disabled}
      onPress={onPress}
      style={styles.button}
    />
  </View>
);

const styles = StyleSheet.create({ content: { gap: 16, padding: 20 }, button: { width: '100%', minHeight: 44 } });
