import { Children, type ComponentRef, type ReactNode, useContext, useLayoutEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { FormScrollRefContext } from '@/modules/forms/fieldKit/contexts';
import { Styles } from '@/modules/forms/host/styles';

export function StepPage({ children }: { children: ReactNode }) {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const shown = useContext(FormScrollRefContext);
  const isFocused = useIsFocused();
  // The steps lie over one another, and the form scrolls the one in front.
  useLayoutEffect(() => {
    if (isFocused && shown) shown.current = page.current;
  }, [isFocused, shown]);
  return (
    <ScrollView
      ref={page}
      keyboardShouldPersistTaps="handled"
      style={styles.page}
      contentContainerStyle={[Styles.form, styles.content]}
    >
      {children}
    </ScrollView>
  );
}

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
