import { FlatList, StyleSheet } from 'react-native';

import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { ConsultationFileCard } from '../ConsultationFileCard';
import { useConsultationDetails } from '../useConsultationDetails';

export function LastConsultationFiles({ route: { params } }: ScreenProps<'profile/lastconsultation/files'>) {
  const { value: consultation, isLoaded, isBusy, refresh } = useConsultationDetails(params);
  const files = consultation?.files ?? [];
  const isFirstLoad = !isLoaded && isBusy;
  const hasFirstLoadFailed = !isLoaded && !isBusy;

  function renderFiles() {
    if (hasFirstLoadFailed) return <LoadingOrError contentName="The consultation" hasFailed onRetry={refresh} />;
    if (!files.length) return <EmptyState {...EmptyStateInfo.Files} type="centered" />;
    return (
      <FlatList
        data={files}
        keyExtractor={({ uploadid }) => uploadid}
        renderItem={({ item: file }) => <ConsultationFileCard file={file} token={params.token} />}
        refreshControl={<RefreshControl refreshing={isBusy} onRefresh={() => void refresh()} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
      />
    );
  }

  return (
    <PlainScreen ready={!isFirstLoad} disableScroll topBarType="default" headType="chevron" title="Files">
      {!isFirstLoad && renderFiles()}
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ list: { gap: 8, padding: 20 } });
