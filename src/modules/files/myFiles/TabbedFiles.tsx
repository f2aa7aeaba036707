import { useRef } from 'react';
import { type FlatList, StyleSheet } from 'react-native';

import { TabMenu } from '@/components/widgets/TabMenu';
import { AnalyticsScreenIDProvider } from '@/core/logging/screenID';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SearchInputBar } from '@/modules/doctors/components/SearchInputBar';

import { FileCardList } from '../card/FileCardList';
import type { FileCardRecord } from '../received/fileCards';
import { keyExtractorFiles } from './search';
import { useMyFiles } from './useMyFiles';
import { type MyFilesParams, menus } from './views';

/** All that doctors and laboratories have sent. The baby book draws it too, for one child. */
export function TabbedFiles({ route: { params = {} } }: { route: { params?: MyFilesParams } }) {
  const list = useRef<FlatList<FileCardRecord>>(null);
  const mine = useMyFiles(params, () => list.current?.scrollToOffset({ offset: 0, animated: true }));
  const { view } = mine;
  const searchField = mine.isSearchable ? (
    <SearchInputBar
      placeholder={view.placeholder}
      value={mine.typed}
      onChangeText={mine.search}
      containerStyle={styles.search}
    />
  ) : undefined;
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      headType="chevron"
      title={params.title || 'My Files'}
      showTopBar={!params.hideTopBar}
      showSafeAreaBottom={false}
    >
      {!params.hideTabMenu && <TabMenu menus={menus} selectedID={view.id} onPress={mine.changeType} />}
      <AnalyticsScreenIDProvider screenID={view.screenID}>
        <FileCardList
          ref={list}
          files={mine.files}
          keyExtractor={keyExtractorFiles}
          header={searchField}
          isSearch={mine.isSearchable}
          reading={mine}
          onEndReached={mine.onEndReached}
        />
      </AnalyticsScreenIDProvider>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ search: { marginBottom: 20 } });
