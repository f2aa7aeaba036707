/*
 * Puts one full-width button below whatever the caller passes as children, with the same padding
 * around both. `disabled` goes to the button and also picks its class, so look and behaviour
 * agree.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';

type Props = { button: string; disabled?: boolean; onPress: () => void; children: ReactNode };

/** What a sheet holds, with its one button under it. */
export const SheetPage = ({ button, disabled, onPress, children }: Props) => (
  <View style={styles.page}>
    {children}
    <Button
      xClass={disabled ? 'btn004BlueDisabled' : 'btn004Blue'}
      title={button}
      {...{ disabled, onPress }}
      style={styles.button}
    />
  </View>
);

const styles = StyleSheet.create({ page: { gap: 16, padding: 20 }, button: { width: '100%', minHeight: 44 } });
