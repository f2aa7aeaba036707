/*
 * Shows the lab results of one patient record as a grid of previews in two columns. `useFolder`
 * supplies the stored first page and the pages that are fetched on scrolling. Each tile then
 * requests its own URL and opens the file viewer when pressed. While the list is empty, the state
 * of the first page's query decides between the empty state and the loading or error note.
 */
import { useNavigation } from '@react-navigation/native';
import { FlatList, StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { ScreenNames as Viewers } from '@/modules/viewers/routeNames';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { paramsPayload } from '../../card/paramsPayload';
import { getValidFileURL } from '../../cloud/UIFetchByCloudFileType';
import { FilePreview } from '../../components/FilePreview';
import { extraFileCardAttributes } from '../../kinds';
import { EmptyState, EmptyStateInfo } from './EmptyState';
import { getFileKey, useFolder, useFolderTitle } from './useFolder';

export function LabResultsFolderScreen({ route: { params } }: ScreenProps<'LabResultsFolder'>) {
  const tokenObject = params?.tokenObject;
  const { doctor, patient } = useDoctorAndPatient(tokenObject?.token);
  // If the doctor has no name, `&&` passes on the falsy value instead of building `Dr. undefined`,
  // and `useFolderTitle` then returns `Files`.
  const title = useFolderTitle(patient, doctor?.name && `Dr. ${doctor.name}`);
  const { ready, storedFiles, moreFiles, loadMore, query } = useFolder({ fileType: 'labresults', tokenObject });

  // An empty list means that there are no files only after a successful load. Before that, or
  // after a failure, the note is shown instead.
  const hasLoaded = query.isLoaded && !query.hasFailed;
  const emptyState = (
    <View style={styles.empty}>
      <EmptyState {...EmptyStateInfo.Files} />
    </View>
  );
  // The failure is hidden while a request is running, so a retry doesn't keep showing the old
  // error. The list's `RefreshControl` receives the same `refreshing` value.
  const loadingOrError = (
    <LoadingOrError
      contentName="Your lab results"
      hasFailed={query.hasFailed && !query.refreshing}
      onRetry={query.refresh}
      hideSpinner
    />
  );
  return (
    <PlainScreen ready={ready} disableScroll topBarType="default" title="Lab Results">
      <FlatList
        tabIndex={0}
        data={[...storedFiles, ...moreFiles]}
        keyExtractor={getFileKey}
        numColumns={2}
        renderItem={({ item: labResult }) => (
          <LabResultPreview uploadid={labResult.uploadid} recordToken={tokenObject?.token} />
        )}
        contentContainerStyle={styles.content}
        refreshControl={<RefreshControl refreshing={query.refreshing} onRefresh={query.refresh} />}
        onEndReached={loadMore}
        ListHeaderComponent={<Text xClass={['_titleMedium', 'mb10']}>{title}</Text>}
        ListEmptyComponent={hasLoaded ? emptyState : loadingOrError}
      />
    </PlainScreen>
  );
}

/** The list of lab results contains no URLs, so each preview fetches its own. */
function LabResultPreview({ uploadid, recordToken }: { uploadid?: string; recordToken?: string }) {
  const navigation = useNavigation();
  const urlQuery = useQuery(async () => {
    const url = await getValidFileURL({ cloudFileType: 'labresults', uploadid, token: recordToken });
    // If there is no URL, reject without an error, so that `useQuery` tries again.
    if (url === undefined) return Promise.reject();
    return url;
  }, [uploadid, recordToken]);
  const openViewer = () => {
    // The viewer is given the upload ID and the record's token, not the URL that this tile has
    // fetched.
    const file = { uploadid, token: recordToken, ...extraFileCardAttributes.labresults };
    navigation.navigate(Viewers.FileViewer, paramsPayload(file));
  };
  // The tile keeps its size while the URL is being fetched, so the grid doesn't shift when the
  // preview appears.
  return (
    <View style={styles.tile}>
      {!urlQuery.isBusy && (
        <FilePreview label="Lab result" uploadid={uploadid} uri={urlQuery.value} onPress={openViewer} />
      )}
    </View>
  );
}

/**
 * The width of 50% must match the two columns of the list. `flexGrow` stretches the content to the
 * full height, which gives the empty state room to centre itself.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: 20 },
  tile: { width: '50%', aspectRatio: 1, padding: 5 },
  empty: { flex: 1, top: -15, justifyContent: 'center', paddingBottom: 64 },
});
