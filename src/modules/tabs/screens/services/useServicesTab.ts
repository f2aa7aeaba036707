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
import { ServicesData } from '@/modules/orders/provider/ServicesData';
import { AnalyticsScreenIDs, type ServicesView, screenToStateMap } from '@/modules/orders/servicesTab/constants';
import { filterFuncServices } from '@/modules/orders/servicesTab/lists';

import { useRefreshWhileFocused } from '../useRefreshWhileFocused';

export function useServicesTab(params: RouteParamsOf<'Tabbed/Services'>) {
  const navigation = useNavigation();
  const services = useRefreshWhileFocused(ServicesData.useValue());
  const asked = screenToStateMap[params?.screen ?? ''];
  const [view, setView] = useState(asked ?? 'ALL');
  const { search, query, clear } = useSearch();
  const badges = useAppSelector(
    ({ Unread: { unreadCount } }) => ({ ONGOING: unreadCount[unreadIDs.ONGOING], PAST: unreadCount[unreadIDs.PAST] }),
    shallowEqual,
  );

  function changeView(next: ServicesView) {
    if (next === view) return;
    clear();
    setView(next);
    if (next === 'ALL' || !badges[next]) return;
    const id = unreadIDs[next];
    store.dispatch(
      Unread.updateUnreadData({ unreadCount: { [id]: 0 }, lastReadItem: { [id]: services.data[next].length } }),
    );
  }

  const arrive = useEffectEvent((at: ServicesView) => {
    changeView(at);
    navigation.setParams({ screen: undefined, params: undefined } as never);
    services.func__Refresh(true, true);
  });
  useEffect(() => {
    if (asked) arrive(asked);
  }, [asked]);
  useEffect(() => void screenTracker(AnalyticsScreenIDs[view]), [view]);

  const orders = useMemo(() => {
    const all = view === 'ALL' ? [] : services.data[view];
    return query ? all.filter(filterFuncServices(query)) : all;
  }, [view, services.data, query]);
  return { view, changeView, badges, services, orders, search };
}

function useSearch() {
  const [value, setValue] = useState('');
  const [query, setQuery] = useState('');
  const timer = useTimer();
  function onChangeText(typed: string) {
    setValue(typed);
    if (!typed) setQuery('');
    timer.start(500, () => setQuery(typed));
  }
  return { search: { value, onChangeText }, query, clear: () => onChangeText('') };
}
