import { StyleSheet } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { BusyOverlay } from '@/components/busy/BusyOverlay';
import { Theme } from '@/components/theme/Theme';

/** Darkens its parent while something is under way. */
export const LoadingOverlay = ({ activity }: { activity: 'sending' | 'loading' }) => (
  <BusyOverlay activity={activity} textClass="white" style={styles.scrim}>
    <ActivityIndicator size={48} />
  </BusyOverlay>
);

const styles = StyleSheet.create({ scrim: { backgroundColor: Theme.Colors.brand.scrim } });
