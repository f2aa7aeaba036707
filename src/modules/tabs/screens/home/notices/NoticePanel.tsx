import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';

type Props = { picture: ReactNode; onPress: () => void; children: ReactNode };

export const NoticePanel = ({ picture, onPress, children }: Props) => (
  <ShadowPanel onPress={onPress} style={styles.panel}>
    <View aria-hidden>{picture}</View>
    <View style={styles.texts}>{children}</View>
  </ShadowPanel>
);

const styles = StyleSheet.create({
  panel: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16 },
  texts: { flex: 1, gap: 2 },
});
