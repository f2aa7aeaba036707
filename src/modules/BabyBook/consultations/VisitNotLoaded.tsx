import { StyleSheet, View } from 'react-native';

import { ProblemNote } from '@/components/widgets/ProblemNote';

export const VisitNotLoaded = ({ onRetry }: { onRetry: () => void }) => (
  <View style={styles.middle}>
    <ProblemNote message="The consultation could not be loaded." onRetry={onRetry} />
  </View>
);

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
});
