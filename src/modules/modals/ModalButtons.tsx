import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The row of buttons at the bottom of a modal. The primary button comes last. */
export const ModalButtons = ({ children }: { children: ReactNode }) => <View style={styles.buttons}>{children}</View>;

const styles = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    // If the titles are too long for one row, the buttons are below each other.
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 10,
    marginTop: 20,
    // The row is wider than the text above it, so that two buttons with short titles fit beside each other.
    marginHorizontal: -10,
  },
});
