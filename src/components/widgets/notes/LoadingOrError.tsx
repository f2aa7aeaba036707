import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '../../busy/ActivityIndicator';
import { ProblemLine, ProblemNote } from './ProblemNote';

type Props = {
  /** As in "Your coupons". */
  contentName: string;
  hasFailed: boolean;
  onRetry: () => void;
  isRetrying?: boolean;
  advice?: string;
  /** For a list whose pull to refresh turns already. */
  hideSpinner?: boolean;
};

const messageOf = (what: string) => `${what} could not be loaded.`;

/** Stands in the place of "nothing here" for as long as the back end hasn't said so. */
export const LoadingOrError = ({ contentName, hasFailed, onRetry, hideSpinner, ...note }: Props) => (
  <View style={styles.middle}>
    {hasFailed ? (
      <ProblemNote {...note} message={messageOf(contentName)} onRetry={() => onRetry()} />
    ) : (
      !hideSpinner && <ActivityIndicator />
    )}
  </View>
);

type EmptyListProps = Pick<Props, 'contentName' | 'hideSpinner'> & {
  query: { isLoaded: boolean; hasFailed: boolean; refresh: () => void };
  /** What says "nothing here". */
  children: ReactNode;
};

/** For a list without entries: the back end has said so, is still being asked, or gave no answer. */
export const EmptyList = ({ query: { isLoaded, hasFailed, refresh }, children, ...words }: EmptyListProps) =>
  isLoaded ? children : <LoadingOrError {...words} hasFailed={hasFailed} onRetry={refresh} />;

/** `LoadingOrError` in a line, for a page that shows more than the list. */
export const LoadErrorLine = ({ contentName, ...line }: Pick<Props, 'contentName' | 'onRetry' | 'isRetrying'>) => (
  <ProblemLine {...line} message={messageOf(contentName)} />
);

const styles = StyleSheet.create({
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
});
