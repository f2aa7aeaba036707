import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';

export const LoadingIndicator = ({ children }: { children: ReactNode }) => (
  <View style={styles.waiting}>
    <ActivityIndicator />
    {children}
  </View>
);

export const wholeHeight = { contentContainerStyle: { flexGrow: 1 } };

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 20 },
});
