import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';

export function QuestionnaireProgress({ progress }: { progress: number }) {
  const percent = Math.round(progress * 100);
  return (
    <View role="progressbar" aria-label="Questions answered" aria-valuenow={percent} style={styles.track}>
      <View style={[styles.fill, { width: `${percent}%` }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 7, overflow: 'hidden', borderRadius: 4, backgroundColor: '#CAE3E9' },
  fill: { height: 7, borderRadius: 4, backgroundColor: Theme.Colors.brand.dodgerblue },
});
