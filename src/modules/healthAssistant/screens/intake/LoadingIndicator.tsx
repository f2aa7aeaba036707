import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';

const thanks = (
  <>
    <Text xClass={['Title1', 'textCenter']}>Thank you!</Text>
    <Text xClass={['Title4', 'textCenter']}>Please wait while we process your answers...</Text>
  </>
);

export const LoadingIndicator = ({ children = thanks }: { children?: ReactNode }) => (
  <View style={styles.waiting}>
    <ActivityIndicator />
    {children}
  </View>
);

export const wholeHeight = { contentContainerStyle: { flexGrow: 1 } };

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 20 },
});
