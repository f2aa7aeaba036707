import { StyleSheet } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Cover } from '@/components/busy/Cover';
import { Theme } from '@/components/theme/Theme';

/** Darkens its parent while something is under way. */
export const LoadingOverlay = ({ doing }: { doing: 'sending' | 'loading' }) => (
  <Cover doing={doing} textClass="white" style={styles.scrim}>
    <ActivityIndicator size={48} />
  </Cover>
);

const styles = StyleSheet.create({ scrim: { backgroundColor: Theme.Colors.brand.scrim } });
