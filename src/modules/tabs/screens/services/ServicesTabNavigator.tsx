/*
 * Lays out a tab with three views: a grid of service tiles, and the lists of ongoing and past
 * orders. `useServicesTab` owns the selected view, the search and the unread counts, while the
 * screen draws them and reports menu presses through `changeView`. An order list compares the
 * unfiltered orders in `services.data` with the filtered `visibleOrders` to tell a search without
 * results from a view without orders. In the latter case, `NoOrders` decides between loading,
 * failure and a list that is really empty.
 */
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
import { refetchOrders, useServicesTab } from './useServicesTab';

const views: { id: ServicesView; label: string }[] = [
  { id: 'ALL', label: Language.get('txt016') },
  { id: 'ONGOING', label: Language.get('txt017') },
  { id: 'PAST', label: Language.get('txt018') },
];

/**
 * The tiles have no orders, search field or empty state, so the type keeps `ALL` from being used
 * as a key for them.
 */
type OrdersView = Exclude<ServicesView, 'ALL'>;

const orderViewTexts = {
  ONGOING: { searchPlaceholder: Language.get('txt321'), emptyState: EmptyStateInfo.OngoingServices },
  PAST: { searchPlaceholder: Language.get('txt322'), emptyState: EmptyStateInfo.PastServices },
};

/** The Services tab: everything that patients can order or book, and the account's ongoing and past orders. */
export function ServicesTabNavigator({ route }: ScreenProps<'Tabbed/Services'>) {
  const { view, changeView, unreadCounts, services, visibleOrders, searchFieldProps } = useServicesTab(route.params);
  // Only the selected view is mounted, so at most one of the two refs is set. This is why the
  // scroll calls below use `?.`.
  const tilesRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const ordersRef = useRef<FlashListRef<OrderItem>>(null);
  const refreshOrders = () => {
    // Pulling to refresh passes only this argument. The retry buttons use `refetchOrders`, which
    // also asks for a fetch when the last one was recent.
    const force = true;
    services.func__Refresh(force);
  };
  const refreshControl = <RefreshControl refreshing={services.refreshing} onRefresh={refreshOrders} />;

  // Pressing the selected view again only scrolls to the top, because `changeView` returns early
  // if the view stays the same.
  const selectView = ({ id }: { id: ServicesView }) => {
    tilesRef.current?.scrollTo({ y: 0, animated: true });
    ordersRef.current?.scrollToOffset({ offset: 0, animated: true });
    changeView(id);
  };

  // Called to get an element, not passed to the list as a component. A function created on each
  // render would be a new component type each time, so React would remount the search field and it
  // would lose focus while the patient types.
  const renderListHeader = (ordersView: OrdersView) => (
    <>
      <SearchInputBar
        {...searchFieldProps}
        placeholder={orderViewTexts[ordersView].searchPlaceholder}
        containerStyle={styles.search}
      />
      {services.isStale && (
        <View style={styles.note}>
          <LoadErrorLine contentName="Your latest orders" onRetry={() => refetchOrders(services)} />
        </View>
      )}
    </>
  );
  const renderOrders = (ordersView: OrdersView) => {
    // Uses the orders before the search. If a search matches none of 3 past orders,
    // `visibleOrders` is empty but this is still true, so the search field stays and the patient
    // can change the text.
    const hasOrders = services.data[ordersView].length > 0;
    // The `key` mounts a new list for each view, so the scroll position of the ongoing orders
    // doesn't carry over to the past ones.
    return (
      <FlashList
        key={ordersView}
        ref={ordersRef}
        data={visibleOrders}
        renderItem={renderOrder}
        keyExtractor={getOrderKey}
        maintainVisibleContentPosition={disabledPositionKeeping}
        keyboardShouldPersistTaps="handled"
        refreshControl={refreshControl}
        ListHeaderComponent={hasOrders ? renderListHeader(ordersView) : null}
        ListEmptyComponent={
          <View style={styles.empty}>
            {hasOrders ? <EmptyState {...noSearchResults} /> : <NoOrders view={ordersView} />}
          </View>
        }
        ListFooterComponent={BottomBarFiller}
      />
    );
  };

  return (
    <View style={styles.screen}>
      <TabTopBar />
      <TabMenu menus={views} selectedID={view} notifs={unreadCounts} onPress={selectView} />
      <AnalyticsScreenIDProvider screenID={AnalyticsScreenIDs[view]}>
        {view === 'ALL' ? (
          <ScrollView ref={tilesRef} refreshControl={refreshControl}>
            <ServiceTiles />
            <BottomBarFiller />
          </ScrollView>
        ) : (
          renderOrders(view)
        )}
      </AnalyticsScreenIDProvider>
    </View>
  );
}

function NoOrders({ view }: { view: OrdersView }) {
  const services = ServicesData.useValue();
  // An empty array is truthy, so an account without orders counts as loaded.
  const areOrdersLoaded = useAppSelector((state) => !!state.Delivery.allOrders.data);
  // Checked before the failure, so that a failed refresh doesn't replace the empty state of orders
  // that were loaded earlier.
  if (areOrdersLoaded) return <EmptyState {...orderViewTexts[view].emptyState} />;
  // Also covers the time before the first request, when nothing is refreshing and nothing has
  // failed. During a retry, the loader replaces the error.
  if (services.refreshing || !services.hasFailed) return <BottomTabbedActivityLoader />;
  return <LoadingOrError contentName="Your orders" hasFailed onRetry={() => refetchOrders(services)} />;
}

const noSearchResults = EmptyStateInfo['Services Results'];
/** Without this setting, new orders would appear above the visible area. */
const disabledPositionKeeping = { disabled: true };
/**
 * The index is only a fallback for an order without an id, as it changes when orders are added
 * above or filtered out.
 */
const getOrderKey = ({ orderid }: OrderItem, index: number) => orderid || String(index);

/**
 * Defined outside the component, so the list gets the same function on each render.
 */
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
