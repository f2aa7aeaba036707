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

/** The screen "My Files". The baby book also uses this screen, for the files of one child. */
export function TabbedFiles({ route: { params = {} } }: { route: { params?: MyFilesParams } }) {
  const listRef = useRef<FlatList<FileCardRecord>>(null);
  const scrollToTop = () => listRef.current?.scrollToOffset({ offset: 0, animated: true });
  const myFiles = useMyFiles(params, scrollToTop);
  const { view: currentView, isSearchable } = myFiles;
  const searchField = isSearchable ? (
    <SearchInputBar
      placeholder={currentView.placeholder}
      value={myFiles.searchText}
      onChangeText={myFiles.search}
      containerStyle={styles.searchField}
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
      {!params.hideTabMenu && <TabMenu menus={menus} selectedID={currentView.id} onPress={myFiles.changeView} />}
      <AnalyticsScreenIDProvider screenID={currentView.screenID}>
        <FileCardList
          ref={listRef}
          files={myFiles.files}
          keyExtractor={keyExtractorFiles}
          header={searchField}
          isSearchable={isSearchable}
          query={myFiles.query}
          onEndReached={myFiles.handleEndReached}
        />
      </AnalyticsScreenIDProvider>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ searchField: { marginBottom: 20 } });
