import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '../../busy/ActivityIndicator';
import { ProblemNote } from './ProblemNote';

type Props = {
  /** As in "Your coupons". */
  what: string;
  hasFailed: boolean;
  onRetry: () => void;
  isRetrying?: boolean;
  advice?: string;
  /** For a list whose pull to refresh turns already. */
  hideSpinner?: boolean;
};

/** Stands in the place of "nothing here" for as long as the back end hasn't said so. */
export const NotLoaded = ({ what, hasFailed, onRetry, hideSpinner, ...note }: Props) => (
  <View style={styles.middle}>
    {hasFailed ? (
      <ProblemNote {...note} message={`${what} could not be loaded.`} onRetry={() => onRetry()} />
    ) : (
      !hideSpinner && <ActivityIndicator />
    )}
  </View>
);

const styles = StyleSheet.create({
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
});
