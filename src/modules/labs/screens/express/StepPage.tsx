import { Children, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import type { FormScrollRef } from '@/modules/forms/fieldKit/types';
import { Styles } from '@/modules/forms/host/styles';

export const StepPage = ({ scrollRef, children }: { scrollRef?: FormScrollRef; children: ReactNode }) => (
  <ScrollView
    ref={scrollRef}
    keyboardShouldPersistTaps="handled"
    style={styles.page}
    contentContainerStyle={[Styles.form, styles.content]}
  >
    {children}
  </ScrollView>
);

/** Two things side by side; one alone takes the left half. */
export function Halves({ children }: { children: ReactNode }) {
  const [left, right] = Children.toArray(children);
  return (
    <View style={styles.row}>
      <View style={styles.half}>{left}</View>
      <View style={styles.half}>{right}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: Theme.Colors.brand.white },
  content: { gap: 20, paddingTop: 10 },
  row: { flexDirection: 'row', gap: 20 },
  half: { flex: 1 },
});
