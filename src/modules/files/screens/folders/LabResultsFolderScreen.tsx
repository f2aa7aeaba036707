import { useNavigation } from '@react-navigation/native';
import { FlatList, StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { useRead } from '@/core/reading/useRead';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { ScreenNames as Viewers } from '@/modules/viewers/routeNames';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { paramsPayload } from '../../card/paramsPayload';
import { getValidFileURL } from '../../cloud/UIFetchByCloudFileType';
import { FilePreview } from '../../components/FilePreview';
import { extraFileCardAttributes } from '../../kinds';
import { EmptyState, EmptyStateInfo } from './EmptyState';
import { keyOf, useFolder, useFolderTitle } from './useFolder';

/** The lab results of one patient record. */
export function LabResultsFolderScreen({ route: { params } }: ScreenProps<'LabResultsFolder'>) {
  const tokenObject = params?.tokenObject;
  const { doctor, patient } = useDoctorAndPatient(tokenObject?.token);
  const title = useFolderTitle(patient, doctor?.name && `Dr. ${doctor.name}`);
  const folder = useFolder('labresults', tokenObject);
  return (
    <PlainScreen ready={folder.ready} disableScroll topBarType="default" title="Lab Results">
      <FlatList
        tabIndex={0}
        data={[...folder.stored, ...folder.more]}
        keyExtractor={keyOf}
        numColumns={2}
        renderItem={({ item }) => <Result uploadid={item.uploadid} token={tokenObject?.token} />}
        contentContainerStyle={styles.content}
        refreshControl={<RefreshControl refreshing={folder.refreshing} onRefresh={folder.refresh} />}
        onEndReached={folder.loadMore}
        ListHeaderComponent={<Text xClass={['_titleMedium', 'mb10']}>{title}</Text>}
        ListEmptyComponent={
          folder.isLoaded && !folder.hasFailed ? (
            <View style={styles.empty}>
              <EmptyState {...EmptyStateInfo.Files} />
            </View>
          ) : (
            <LoadingOrError
              contentName="Your lab results"
              hasFailed={folder.hasFailed && !folder.refreshing}
              onRetry={folder.refresh}
              hideSpinner
            />
          )
        }
      />
    </PlainScreen>
  );
}

/** The list holds no addresses, so each preview asks for its own. */
function Result({ uploadid, token }: { uploadid?: string; token?: string }) {
  const navigation = useNavigation();
  const { value: uri, isBusy } = useRead(
    async () => (await getValidFileURL({ cloudFileType: 'labresults', uploadid, token })) ?? Promise.reject(),
    [uploadid, token],
  );
  const open = () =>
    navigation.navigate(Viewers.FileViewer, paramsPayload({ uploadid, token, ...extraFileCardAttributes.labresults }));
  return (
    <View style={styles.tile}>
      {!isBusy && <FilePreview label="Lab result" uploadid={uploadid} uri={uri} onPress={open} />}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: 20 },
  tile: { width: '50%', aspectRatio: 1, padding: 5 },
  empty: { flex: 1, top: -15, justifyContent: 'center', paddingBottom: 64 },
});
