import { useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { EmptyList, LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { useRead } from '@/core/reading/useRead';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import { useNativeDriver } from '@/platform/motion';
import { RefreshControl } from '@/platform/views/RefreshControl';

import type { BannerID } from '../constants';
import { DoctorCampaignRenderItem } from './DoctorCampaignRenderItem';
import { CampaignIDHeaderMap } from './headers';

/** Until the header has measured itself. */
const usualHeight = 240;

export function DoctorCampaign({ route }: ScreenProps<'campaign/DoctorsCampaign'>) {
  const bannerID = route.params?.bannerID;
  return <CampaignDoctors key={bannerID} bannerID={bannerID} />;
}

function CampaignDoctors({ bannerID }: { bannerID?: BannerID }) {
  const window = useWindowDimensions();
  const { doctors, isFetching, more, ...reading } = useCampaignDoctors(bannerID);
  const Header = bannerID && CampaignIDHeaderMap[bannerID];
  const [height, setHeight] = useState(Header ? usualHeight : 0);
  const [scrollY] = useState(() => new Animated.Value(0));
  const [onScroll] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], { useNativeDriver }),
  );

  return (
    <PlainScreen ready disableScroll showTopBar={!Header} showTopBarBuffer={!Header}>
      <View style={styles.screen}>
        <Animated.FlatList
          data={doctors}
          keyExtractor={({ _id }, place) => _id ?? String(place)}
          renderItem={({ item }) => <DoctorCampaignRenderItem doctorItem={item} bannerID={bannerID} />}
          onScroll={onScroll}
          scrollEventThrottle={16}
          onEndReached={() => doctors?.length && more.refreshSilently()}
          onEndReachedThreshold={0.9}
          refreshControl={
            <RefreshControl
              refreshing={reading.isBusy}
              onRefresh={() => void reading.refresh()}
              progressViewOffset={height}
            />
          }
          tabIndex={0}
          // Tall enough for the header to collapse over few doctors too.
          contentContainerStyle={[styles.content, { minHeight: 1.5 * window.height, paddingTop: height + 16 }]}
          ListEmptyComponent={
            <View style={[styles.middle, { minHeight: window.height / 4 }]}>
              <EmptyList contentName="The doctors" query={reading}>
                <Text xClass="textCenter">There's nothing here at the moment :/</Text>
              </EmptyList>
            </View>
          }
          ListFooterComponent={
            <View style={[styles.middle, { minHeight: height, maxHeight: window.height }]}>
              {more.hasFailed ? (
                <LoadErrorLine contentName="More doctors" onRetry={more.refresh} />
              ) : (
                <Text xClass="textCenter">{isFetching ? 'Fetching...' : doctors && "That's all for now!"}</Text>
              )}
            </View>
          }
        />
        {Header && (
          <Header {...{ bannerID, scrollY, height }} onHeight={(measured) => measured && setHeight(measured)} />
        )}
      </View>
    </PlainScreen>
  );
}

function useCampaignDoctors(bannerId?: BannerID) {
  const { data, fetchDoctors } = useDoctorSearch();
  const reading = useRead(() => fetchDoctors({ filters: { bannerId } }), [fetchDoctors, bannerId], {
    refetchOnFocus: true,
  });
  const more = useRead(() => fetchDoctors({ filters: { bannerId }, fetchMore: true }), [fetchDoctors, bannerId], {
    enabled: false,
  });
  const { data: found, isFetching = false } = data.default ?? {};
  return { ...reading, doctors: found?.results.hits, isFetching, more };
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  content: { gap: 12, paddingHorizontal: 16 },
  middle: { alignItems: 'center', justifyContent: 'center' },
});
