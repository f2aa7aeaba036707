import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The buttons at the foot of a modal's panel, the primary one last. */
export const ModalButtons = ({ children }: { children: ReactNode }) => <View style={styles.choices}>{children}</View>;

const styles = StyleSheet.create({
  // Two titles of usual length need a little more room than the text; longer ones stand one under the other.
  choices: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 10,
    marginTop: 20,
    marginHorizontal: -10,
  },
});
