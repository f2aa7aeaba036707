import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';

/** Looks like a button, but the card around it handles the press. */
export const SaxendaButton = ({ children }: { children?: ReactNode }) => (
  <LinearGradient
    colors={Theme.Colors.gradients.saxenda}
    start={{ x: 0, y: 1 }}
    end={{ x: 1, y: 0 }}
    style={styles.pill}
  >
    {children}
  </LinearGradient>
);

const styles = StyleSheet.create({
  pill: {
    height: 36,
    minWidth: 165,
    paddingHorizontal: 16,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
