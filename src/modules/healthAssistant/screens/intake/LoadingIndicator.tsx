/*
 * Centres a spinner above a text, which callers can replace through `children`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';

/**
 * These texts appear when `children` is undefined. Passing `null` shows the spinner alone, as a
 * default value doesn't apply to `null`.
 */
const defaultTexts = (
  <>
    <Text xClass={['Title1', 'textCenter']}>Thank you!</Text>
    <Text xClass={['Title4', 'textCenter']}>Please wait while we process your answers...</Text>
  </>
);

export const LoadingIndicator = ({ children = defaultTexts }: { children?: ReactNode }) => (
  <View style={styles.centered}>
    <ActivityIndicator />
    {children}
  </View>
);

const styles = StyleSheet.create({
  centered: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 20 },
});
