import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '../../busy/ActivityIndicator';
import { CompactProblemNote, ProblemNote } from './ProblemNote';

type Props = {
  /** Start of the error message, such as "Your coupons". */
  contentName: string;
  hasFailed: boolean;
  onRetry: () => void;
  isRetrying?: boolean;
  advice?: string;
  /** For lists that already show a spinner because the patient has pulled to refresh. */
  hideSpinner?: boolean;
};

const createMessage = (contentName: string) => `${contentName} could not be loaded.`;

export function LoadingOrError({ contentName, hasFailed, onRetry, hideSpinner, ...noteProps }: Props) {
  return (
    <View style={styles.container}>
      {hasFailed && <ProblemNote {...noteProps} message={createMessage(contentName)} onRetry={() => onRetry()} />}
      {!hasFailed && !hideSpinner && <ActivityIndicator />}
    </View>
  );
}

type EmptyListProps = Pick<Props, 'contentName' | 'hideSpinner'> & {
  query: { isLoaded: boolean; hasFailed: boolean; refresh: () => void };
  /** Says that the list is empty. */
  children: ReactNode;
};

/** Put the text for an empty list into this component, so that the text only appears after the list has loaded. */
export function WhenLoaded({ query, children, ...loadingProps }: EmptyListProps) {
  if (query.isLoaded) return children;
  return <LoadingOrError {...loadingProps} hasFailed={query.hasFailed} onRetry={query.refresh} />;
}

/** Says in one line that a list couldn't be loaded, for pages that also show other content. */
export const LoadErrorLine = ({ contentName, ...lineProps }: Pick<Props, 'contentName' | 'onRetry' | 'isRetrying'>) => (
  <CompactProblemNote {...lineProps} message={createMessage(contentName)} />
);

const styles = StyleSheet.create({
  container: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
});
