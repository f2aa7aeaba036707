/*
 * Shows file cards in a virtualized list that the user can pull to refresh. The caller owns the
 * files and the state of the query, and this component turns them into one of four views: cards, a
 * first spinner, an error with a retry, or an empty state. When cards are present but outdated, an
 * error line above them offers the retry instead.
 */
import type { ReactElement, Ref } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { SafeAreaBottom } from '@/components/buttons/SafeAreaBottom';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { RefreshControl } from '@/platform/views/RefreshControl';

import type { FileCardRecord } from '../received/fileCards';
import { FileCardV3 } from './FileCardV3';

type FilesQuery = {
  isLoaded: boolean;
  hasFailed: boolean;
  isStale: boolean;
  refreshing: boolean;
  refresh: () => void;
};

type Props = {
  ref?: Ref<FlatList<FileCardRecord>>;
  files: FileCardRecord[];
  keyExtractor: (file: FileCardRecord, index: number) => string;
  header?: ReactElement;
  /** Whether the list has a search field. An empty list then shows that the search has found nothing. */
  isSearchable?: boolean;
  query: FilesQuery;
  onEndReached?: () => void;
};

/**
 * Defined outside the component, so the list gets the same function on each render and has no
 * reason to render its rows again because of it.
 */
const renderCard = ({ item }: { item: FileCardRecord }) => (
  <View style={styles.card}>
    <FileCardV3 {...item} />
  </View>
);

export function FileCardList({ files, header, isSearchable, query, ...listProps }: Props) {
  const { isLoaded, hasFailed, isStale, refreshing, refresh } = query;
  const hasFiles = files.length > 0;
  // During the first load, the empty list contains a spinner, so `RefreshControl` must not show a second spinner.
  const isFirstLoad = !isLoaded && !hasFailed && !hasFiles;

  // The order matters: a failure comes before `isLoaded`, so a failed query without files doesn't
  // claim that the patient has no files.
  const renderEmptyList = () => {
    if (hasFailed) {
      // During a retry, `hasFailed` becomes false here and `hideSpinner` is set, because
      // `RefreshControl` already shows the progress. `isFirstLoad` is false after a failure, so
      // that spinner is not suppressed.
      return <LoadingOrError contentName="Your files" hasFailed={!refreshing} onRetry={refresh} hideSpinner />;
    }
    if (isLoaded) return <EmptyState {...EmptyStateInfo[isSearchable ? 'Services Results' : 'Files']} />;
    return (
      <View style={styles.spinner}>
        <ActivityIndicator showLogo={false} size="large" />
      </View>
    );
  };

  // `listProps` comes first, so the props below win over it. It carries `ref`, `keyExtractor` and
  // `onEndReached`.
  return (
    <FlatList
      {...listProps}
      tabIndex={0}
      data={files}
      renderItem={renderCard}
      initialNumToRender={3}
      windowSize={3}
      // With larger batches, the list renders many cards far outside the viewport.
      maxToRenderPerBatch={4}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
      refreshControl={<RefreshControl refreshing={refreshing && !isFirstLoad} onRefresh={refresh} />}
      ListHeaderComponent={
        <>
          {header}
          {isStale && hasFiles && (
            <View style={styles.errorLine}>
              <LoadErrorLine contentName="Some of your files" onRetry={refresh} />
            </View>
          )}
        </>
      }
      ListEmptyComponent={renderEmptyList()}
      ListFooterComponent={SafeAreaBottom}
    />
  );
}

/**
 * `flexGrow` stretches the content to the height of the list. Without it, the spinner's `flex: 1`
 * would have no free space in which to center itself.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: 20, paddingTop: 15 },
  errorLine: { paddingBottom: 12 },
  card: { paddingBottom: 20 },
  spinner: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
