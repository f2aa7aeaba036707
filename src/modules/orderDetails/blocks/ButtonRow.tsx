import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, type ButtonProps } from '@/components/buttons/Button';

export const ButtonRow = ({ children }: { children: ReactNode }) => <View style={styles.row}>{children}</View>;

export const RowButton = (props: ButtonProps) => <Button {...props} style={styles.button} />;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  button: { flexGrow: 1, maxWidth: 220, paddingHorizontal: 8 },
});
