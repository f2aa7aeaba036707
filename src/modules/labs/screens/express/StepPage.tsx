import { Children, type ComponentRef, type ReactNode, useContext, useLayoutEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { Styles as formStyles } from '@/modules/forms/controller/styles';
import { FormScrollRefContext } from '@/modules/forms/fieldKit/contexts';

export function StepPage({ children }: { children: ReactNode }) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const formScrollRef = useContext(FormScrollRefContext);
  const isFocused = useIsFocused();
  // The previous steps stay mounted. To scroll to invalid fields, the form needs the scroll view of the current step.
  useLayoutEffect(() => {
    if (isFocused && formScrollRef) formScrollRef.current = scrollViewRef.current;
  }, [isFocused, formScrollRef]);
  return (
    <ScrollView
      ref={scrollViewRef}
      keyboardShouldPersistTaps="handled"
      style={styles.page}
      contentContainerStyle={[formStyles.form, styles.content]}
    >
      {children}
    </ScrollView>
  );
}

/** Shows two elements beside each other. A single element fills the left half. */
export function TwoColumns({ children }: { children: ReactNode }) {
  const [left, right] = Children.toArray(children);
  return (
    <View style={styles.row}>
      <View style={styles.column}>{left}</View>
      <View style={styles.column}>{right}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: Theme.Colors.brand.white },
  content: { gap: 20, paddingTop: 10 },
  row: { flexDirection: 'row', gap: 20 },
  column: { flex: 1 },
});
