/*
 * Shows the doctors of a campaign in a paged list under a header that collapses while the list
 * scrolls. The search data holds the hits, and two queries start the requests: one for the first
 * page and one for the next page when the list nears its end. The list and the header depend on
 * each other: the list writes its offset to `scrollY`, which the header reads, and the header
 * reports its height, which becomes the list's top padding. Without a header for the campaign, the
 * screen shows its ordinary top bar.
 */
import { useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { LoadErrorLine, WhenLoaded } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import { useNativeDriver } from '@/platform/motion';
import { RefreshControl } from '@/platform/views/RefreshControl';

import type { BannerID } from '../constants';
import { DoctorCampaignRenderItem } from './DoctorCampaignRenderItem';
import { CampaignIDHeaderMap } from './headers';

/** Used until the header has measured its height. */
const estimatedHeaderHeight = 240;

export function DoctorCampaign({ route }: ScreenProps<'campaign/DoctorsCampaign'>) {
  const bannerID = route.params?.bannerID;
  // The key resets the state when the route params change to another campaign.
  return <CampaignDoctors key={bannerID} bannerID={bannerID} />;
}

function CampaignDoctors({ bannerID }: { bannerID?: BannerID }) {
  const { height: windowHeight } = useWindowDimensions();
  const { hits, isFetching, firstPageQuery, nextPageQuery } = useCampaignDoctors(bannerID);
  // Undefined if the route has no campaign id. The top bar, the padding and the header itself all
  // depend on this value.
  const Header = bannerID && CampaignIDHeaderMap[bannerID];
  // The initial value is used only on mount, which is enough because another campaign mounts a new
  // instance.
  const [headerHeight, setHeaderHeight] = useState(Header ? estimatedHeaderHeight : 0);
  // The initializer function creates the animated value once. A new value at each render would cut
  // the link between the list and the header.
  const [scrollY] = useState(() => new Animated.Value(0));
  // Also created once, so the list keeps the same handler. A native-driven event needs an animated
  // component, hence `Animated.FlatList`.
  const [updateScrollY] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], { useNativeDriver }),
  );
  // The list must be able to scroll until the header has collapsed, even if there are only a few doctors.
  const minContentHeight = 1.5 * windowHeight;

  // The list can report its end while it is still empty. Without this check, the next page could
  // be requested before the first one has arrived.
  const loadNextPage = () => {
    const hasFirstPage = !!hits?.length;
    if (hasFirstPage) void nextPageQuery.refreshSilently();
  };
  // A failure takes precedence, because the patient needs the retry option. Then comes the loading
  // text, and the closing text appears only once there is a result: `hits` is undefined before
  // that, so the line stays empty.
  const renderFooter = () => {
    if (nextPageQuery.hasFailed) return <LoadErrorLine contentName="More doctors" onRetry={nextPageQuery.refresh} />;
    const endOfListText = hits && "That's all for now!";
    return <Text xClass="textCenter">{isFetching ? 'Fetching...' : endOfListText}</Text>;
  };

  // The header comes after the list and is positioned absolutely, so it covers the list's top. The
  // top padding makes up for this: with the estimated height, the first card starts at 240 + 16 =
  // 256. The refresh indicator is moved down by the same header height.
  return (
    <PlainScreen ready disableScroll showTopBar={!Header} showTopBarBuffer={!Header}>
      <View style={styles.screen}>
        <Animated.FlatList
          data={hits}
          keyExtractor={({ _id }, index) => _id ?? String(index)}
          renderItem={({ item: hit }) => <DoctorCampaignRenderItem doctorItem={hit} bannerID={bannerID} />}
          onScroll={updateScrollY}
          scrollEventThrottle={16}
          onEndReached={loadNextPage}
          onEndReachedThreshold={0.9}
          refreshControl={
            <RefreshControl
              refreshing={firstPageQuery.isBusy}
              onRefresh={() => void firstPageQuery.refresh()}
              progressViewOffset={headerHeight}
            />
          }
          tabIndex={0}
          contentContainerStyle={[styles.content, { minHeight: minContentHeight, paddingTop: headerHeight + 16 }]}
          ListEmptyComponent={
            <View style={[styles.centered, { minHeight: windowHeight / 4 }]}>
              <WhenLoaded contentName="The doctors" query={firstPageQuery}>
                <Text xClass="textCenter">There's nothing here at the moment :/</Text>
              </WhenLoaded>
            </View>
          }
          ListFooterComponent={
            <View style={[styles.centered, { minHeight: headerHeight, maxHeight: windowHeight }]}>
              {renderFooter()}
            </View>
          }
        />
        {Header && (
          <Header
            bannerID={bannerID}
            scrollY={scrollY}
            height={headerHeight}
            onHeightChange={(newHeight) => {
              // In browsers, the measured height is 0 while another screen covers this screen. Ignore this value.
              if (newHeight) setHeaderHeight(newHeight);
            }}
          />
        )}
      </View>
    </PlainScreen>
  );
}

/**
 * Joins the shared search data with the state of the two requests, so the screen gets the hits
 * from one place, whichever request loaded them.
 */
function useCampaignDoctors(bannerId?: BannerID) {
  const { data: searchesByRequestID, fetchDoctors } = useDoctorSearch();
  // `fetchDoctors` saves the doctors of all pages here. The two queries only start the requests.
  const { data: searchData, isFetching = false } = searchesByRequestID.default ?? {};
  // A new `bannerId` changes the dependencies, so the query follows the campaign.
  const firstPageQuery = useQuery(() => fetchDoctors({ filters: { bannerId } }), [fetchDoctors, bannerId], {
    refetchOnFocus: true,
  });
  // This query is disabled, because the screen starts it when the list reaches its end.
  const nextPageQuery = useQuery(
    () => fetchDoctors({ filters: { bannerId }, fetchMore: true }),
    [fetchDoctors, bannerId],
    { enabled: false },
  );
  // `hits` stays undefined until the default search has data, which the screen tells apart from an
  // empty list.
  return { hits: searchData?.results.hits, isFetching, firstPageQuery, nextPageQuery };
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  content: { gap: 12, paddingHorizontal: 16 },
  centered: { alignItems: 'center', justifyContent: 'center' },
});
