import { type ComponentRef, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { FlashList, type FlashListRef } from '@/components/layout/FlashList';
import { BottomTabbedActivityLoader } from '@/components/widgets/ActivityLoaderScreen';
import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { TabMenu } from '@/components/widgets/TabMenu';
import { AnalyticsScreenIDProvider } from '@/core/logging/screenID';
import type { ScreenProps } from '@/core/navigation/Route';
import { useAppSelector } from '@/core/store/useAppSelector';
import { SearchInputBar } from '@/modules/doctors/components/SearchInputBar';
import type { OrderItem } from '@/modules/orders/provider/orderLists';
import { ServicesData } from '@/modules/orders/provider/ServicesData';
import { AnalyticsScreenIDs, type ServicesView } from '@/modules/orders/servicesTab/constants';
import { RefreshControl } from '@/platform/views/RefreshControl';
import { Language } from '@/texts/Language';

import { TabTopBar } from '../TabTopBar';
import { BookedServicesCard } from './BookedServicesCard';
import { ServiceTiles } from './ServiceTiles';
import { useServicesTab } from './useServicesTab';

const views: { id: ServicesView; label: string }[] = [
  { id: 'ALL', label: Language.get('txt016') },
  { id: 'ONGOING', label: Language.get('txt017') },
  { id: 'PAST', label: Language.get('txt018') },
];

const lists = {
  ONGOING: { placeholder: Language.get('txt321'), empty: EmptyStateInfo.OngoingServices },
  PAST: { placeholder: Language.get('txt322'), empty: EmptyStateInfo.PastServices },
};

/** What can be ordered or booked, and the account's orders. */
export function ServicesTabNavigator({ route }: ScreenProps<'Tabbed/Services'>) {
  const { view, changeView, badges, services, orders, search } = useServicesTab(route.params);
  const grid = useRef<ComponentRef<typeof ScrollView>>(null);
  const list = useRef<FlashListRef<OrderItem>>(null);
  const pull = <RefreshControl refreshing={services.refreshing} onRefresh={() => services.func__Refresh(true)} />;

  const choose = ({ id }: { id: ServicesView }) => {
    grid.current?.scrollTo({ y: 0, animated: true });
    list.current?.scrollToOffset({ offset: 0, animated: true });
    changeView(id);
  };
  return (
    <View style={styles.screen}>
      <TabTopBar />
      <TabMenu menus={views} selectedID={view} notifs={badges} onPress={choose} />
      <AnalyticsScreenIDProvider screenID={AnalyticsScreenIDs[view]}>
        {view === 'ALL' ? (
          <ScrollView ref={grid} refreshControl={pull}>
            <ServiceTiles />
            <BottomBarFiller />
          </ScrollView>
        ) : (
          <FlashList
            key={view}
            ref={list}
            data={orders}
            renderItem={renderOrder}
            keyExtractor={keyOf}
            maintainVisibleContentPosition={fromTheTop}
            keyboardShouldPersistTaps="handled"
            refreshControl={pull}
            ListHeaderComponent={
              services.data[view].length ? (
                <>
                  <SearchInputBar {...search} placeholder={lists[view].placeholder} containerStyle={styles.search} />
                  {services.isStale && (
                    <View style={styles.note}>
                      <LoadErrorLine
                        contentName="Your latest orders"
                        onRetry={() => services.func__Refresh(true, true)}
                      />
                    </View>
                  )}
                </>
              ) : null
            }
            ListEmptyComponent={
              <View style={styles.empty}>
                {services.data[view].length ? <EmptyState {...noResults} /> : <NoOrders view={view} />}
              </View>
            }
            ListFooterComponent={BottomBarFiller}
          />
        )}
      </AnalyticsScreenIDProvider>
    </View>
  );
}

/** Says that there are none only once the back end has said so. */
function NoOrders({ view }: { view: keyof typeof lists }) {
  const { refreshing, hasFailed, func__Refresh } = ServicesData.useValue();
  const areKnown = useAppSelector((state) => !!state.Delivery.allOrders.data);
  if (areKnown) return <EmptyState {...lists[view].empty} />;
  if (refreshing || !hasFailed) return <BottomTabbedActivityLoader />;
  return <LoadingOrError contentName="Your orders" hasFailed onRetry={() => func__Refresh(true, true)} />;
}

const noResults = EmptyStateInfo['Services Results'];
const fromTheTop = { disabled: true };
const keyOf = ({ orderid }: OrderItem, place: number) => orderid || String(place);

const renderOrder = ({ item }: { item: OrderItem }) => (
  <View style={styles.order}>
    <BookedServicesCard item={item} />
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  search: { paddingVertical: 15, paddingHorizontal: 20 },
  note: { paddingHorizontal: 20, paddingBottom: 15 },
  order: { paddingHorizontal: 20, paddingTop: 5, paddingBottom: 15 },
  empty: { height: 460 },
});
