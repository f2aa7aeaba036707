import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { useUpdateState } from '@/platform/updates';
import type { UpdateState } from '@/platform/updates.types';

/** Shows how far a newer app has loaded while that holds up this one. */
export function UpdateGate({ children }: { children: ReactNode }) {
  const update = useUpdateState();
  return update ? <Updating {...update} /> : children;
}

function Updating({ status, progress }: UpdateState) {
  return (
    <View style={styles.screen}>
      <ActivityIndicator size="large" />
      {status === 'UPDATING' && <Text xClass="bold">Please wait...</Text>}
      {progress > 0 && <Text>{Math.round(progress * 100)}%</Text>}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 } });
