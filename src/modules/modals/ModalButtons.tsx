import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The row of buttons at the end of a modal. Pass the primary button last. */
export const ModalButtons = ({ children }: { children: ReactNode }) => <View style={styles.buttons}>{children}</View>;

const styles = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 10,
    marginTop: 20,
    // Makes room for two buttons with short titles beside each other.
    marginHorizontal: -10,
  },
});
