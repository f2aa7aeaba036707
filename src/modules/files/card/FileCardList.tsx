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

/** How the files were read, as their hook gives it. */
type FilesReading = {
  /** Whether an empty list means that there is nothing. */
  isLoaded: boolean;
  hasFailed: boolean;
  /** Whether to say so beside the files that are there. */
  isStale: boolean;
  refreshing: boolean;
  refresh: () => void;
};

type Props = {
  ref?: Ref<FlatList<FileCardRecord>>;
  files: FileCardRecord[];
  keyExtractor: (file: FileCardRecord, index: number) => string;
  header?: ReactElement;
  /** Whether only what was searched for is listed. */
  isSearch?: boolean;
  reading: FilesReading;
  onEndReached?: () => void;
};

const renderCard = ({ item }: { item: FileCardRecord }) => (
  <View style={styles.card}>
    <FileCardV3 {...item} />
  </View>
);

const spinner = (
  <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
    <ActivityIndicator showLogo={false} size="large" />
  </View>
);

/** Cards of files, of which only those near the screen exist. */
export function FileCardList({ files, header, isSearch, reading, ...list }: Props) {
  const { isLoaded, hasFailed, isStale, refreshing, refresh } = reading;
  return (
    <FlatList
      {...list}
      tabIndex={0}
      data={files}
      renderItem={renderCard}
      initialNumToRender={3}
      windowSize={3}
      // The list guesses the places of cards that it hasn't measured: with more at a time it drew many far from the screen.
      maxToRenderPerBatch={4}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
      refreshControl={
        <RefreshControl refreshing={refreshing && (isLoaded || hasFailed || files.length > 0)} onRefresh={refresh} />
      }
      ListHeaderComponent={
        <>
          {header}
          {isStale && files.length > 0 && (
            <View style={styles.line}>
              <LoadErrorLine contentName="Some of your files" onRetry={refresh} />
            </View>
          )}
        </>
      }
      ListEmptyComponent={
        hasFailed ? (
          <LoadingOrError contentName="Your files" hasFailed={!refreshing} onRetry={refresh} hideSpinner />
        ) : isLoaded ? (
          <EmptyState {...EmptyStateInfo[isSearch ? 'Services Results' : 'Files']} />
        ) : (
          spinner
        )
      }
      ListFooterComponent={SafeAreaBottom}
    />
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: 20, paddingTop: 15 },
  line: { paddingBottom: 12 },
  card: { paddingBottom: 20 },
});
