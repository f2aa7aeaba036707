import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { useTimer } from '@/core/hooks/useTimer';
import { screenTracker } from '@/core/logging/logging';
import type { RouteParamsOf } from '@/core/navigation/Route';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Unread } from '@/modules/messaging/unreadSlice';
import { unreadIDs } from '@/modules/orders/provider/orderLists';
import { ServicesData, type ServicesDataValue } from '@/modules/orders/provider/ServicesData';
import {
  AnalyticsScreenIDs,
  type ServicesView,
  screenToStateMap as viewsByScreen,
} from '@/modules/orders/servicesTab/constants';
import { filterFuncServices as createOrderFilter } from '@/modules/orders/servicesTab/lists';

import { useRefreshWhileFocused } from '../useRefreshWhileFocused';

const searchDebounceMs = 500;

export function refetchOrders(services: Pick<ServicesDataValue, 'func__Refresh'>): void {
  const force = true;
  const evenIfRecentlyFetched = true;
  services.func__Refresh(force, evenIfRecentlyFetched);
}

/** The state of the Services tab. `visibleOrders` are the orders of the selected view that match the search. */
export function useServicesTab(routeParams: RouteParamsOf<'Tabbed/Services'>) {
  const navigation = useNavigation();
  const services = useRefreshWhileFocused(ServicesData.useValue());
  const requestedView = viewsByScreen[routeParams?.screen ?? ''];
  const [view, setView] = useState(requestedView ?? 'ALL');
  const { searchFieldProps, searchQuery, clearSearch } = useSearch();
  const unreadCounts = useAppSelector(
    ({ Unread: { unreadCount } }) => ({ ONGOING: unreadCount[unreadIDs.ONGOING], PAST: unreadCount[unreadIDs.PAST] }),
    shallowEqual,
  );

  function changeView(newView: ServicesView) {
    if (newView === view) return;
    clearSearch();
    setView(newView);
    // After repeated crashes, the app still has the unread counts, but has to fetch the orders again. Marking the empty
    // list as read would make all fetched orders count as unread.
    const areOrdersLoaded = !!store.getState().Delivery.allOrders.data;
    if (newView !== 'ALL' && unreadCounts[newView] && areOrdersLoaded) {
      markAsRead(newView, services.data[newView].length);
    }
  }

  const openRequestedView = useEffectEvent((newView: ServicesView) => {
    changeView(newView);
    // Remove `screen`, so that another screen can request the same view again.
    navigation.setParams({ screen: undefined, params: undefined } as never);
    refetchOrders(services);
  });
  useEffect(() => {
    if (requestedView) openRequestedView(requestedView);
  }, [requestedView]);
  useEffect(() => void screenTracker(AnalyticsScreenIDs[view]), [view]);

  const visibleOrders = useMemo(() => {
    const orders = view === 'ALL' ? [] : services.data[view];
    return searchQuery ? orders.filter(createOrderFilter(searchQuery)) : orders;
  }, [view, services.data, searchQuery]);
  return { view, changeView, unreadCounts, services, visibleOrders, searchFieldProps };
}

/**
 * Resets the number of unread orders in a list, and saves the current number of orders. Orders that are added later
 * count as unread.
 */
function markAsRead(view: Exclude<ServicesView, 'ALL'>, orderCount: number) {
  const unreadId = unreadIDs[view];
  store.dispatch(Unread.updateUnreadData({ unreadCount: { [unreadId]: 0 }, lastReadItem: { [unreadId]: orderCount } }));
}

/** The state of the search field. `searchQuery` only changes when the patient has stopped typing. */
function useSearch() {
  const [typedText, setTypedText] = useState('');
  const [searchQuery, setSearchQuery] = useState('');
  const timer = useTimer();
  function onChangeText(newText: string) {
    setTypedText(newText);
    timer.stop();
    const isCleared = !newText;
    if (isCleared) setSearchQuery('');
    else timer.start(searchDebounceMs, () => setSearchQuery(newText));
  }
  return { searchFieldProps: { value: typedText, onChangeText }, searchQuery, clearSearch: () => onChangeText('') };
}
