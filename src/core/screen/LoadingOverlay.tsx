import { StyleSheet } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { BusyOverlay } from '@/components/busy/BusyOverlay';
import { Theme } from '@/components/theme/Theme';

/** Covers its parent with a dark layer and a spinner, and blocks all touches. */
export const LoadingOverlay = ({ activity }: { activity: 'sending' | 'loading' }) => (
  <BusyOverlay activity={activity} textClass="white" style={styles.scrim}>
    <ActivityIndicator size={48} />
  </BusyOverlay>
);

const styles = StyleSheet.create({ scrim: { backgroundColor: Theme.Colors.brand.scrim } });
