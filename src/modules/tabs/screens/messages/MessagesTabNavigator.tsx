import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { FlashList, type FlashListRef } from '@/components/layout/FlashList';
import { BottomTabbedActivityLoader } from '@/components/widgets/ActivityLoaderScreen';
import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { TabMenu } from '@/components/widgets/TabMenu';
import { useHasElapsed } from '@/core/hooks/timers';
import { screenTracker } from '@/core/logging/logging';
import { AnalyticsScreenIDProvider } from '@/core/logging/screenID';
import { openTab, redirectToFindADoctorScreen } from '@/core/navigation/openTab';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getDoctorPatientData, selectDoctorsAndPatients } from '@/modules/messaging/inbox/getDoctorPatientData';
import type { InboxItem, InboxView } from '@/modules/messaging/inbox/types';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { useManualRefresh } from '@/modules/messaging/provider/useManualRefresh';
import { canShowBill } from '@/modules/transactions/components/BillCard';
import { RefreshControl } from '@/platform/views/RefreshControl';
import { Language } from '@/texts/Language';

import { TabTopBar } from '../TabTopBar';
import { useRefreshWhileFocused } from '../useRefreshWhileFocused';
import { InboxCard } from './InboxCard';

const views: { id: InboxView; label: string }[] = [
  { id: 'ALL', label: Language.get('txt183') },
  { id: 'DOCTORS', label: Language.get('txt181') },
  { id: 'SERVICES', label: Language.get('txt187') },
];

const AnalyticsScreenIDs = { ALL: 'MessagesAll', DOCTORS: 'MessagesDoctors', SERVICES: 'MessagesServices' };

type Row = ReturnType<typeof useRows>[number];

/** The inbox. */
export function MessagesTabNavigator() {
  const list = useRef<FlashListRef<Row>>(null);
  const { view, setView, isSettled } = useView();
  const { data, ready, refreshing, hasFailed, lacksChats, isStale } = useRefreshWhileFocused(MessagesData.useValue());
  const items = isSettled ? data[view] : noItems;
  const rows = useRows(items);

  const { lacksRecords, areRecordsOld, refresh } = useManualRefresh();
  const isIncomplete = hasFailed || lacksChats || lacksRecords;
  const choose = ({ id }: { id: InboxView }) => {
    list.current?.scrollToOffset({ offset: 0, animated: true });
    setView(id);
  };
  return (
    <View style={styles.screen}>
      <TabTopBar />
      <TabMenu menus={views} selectedID={view} onPress={choose} />
      <AnalyticsScreenIDProvider screenID={AnalyticsScreenIDs[view]}>
        {isSettled ? (
          <FlashList
            ref={list}
            data={rows}
            renderItem={renderRow}
            keyExtractor={keyExtractor}
            getItemType={kindOf}
            maintainVisibleContentPosition={fromTheTop}
            contentContainerStyle={styles.content}
            refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
            ListHeaderComponent={
              (isStale || areRecordsOld) && rows.length ? (
                <View style={styles.bill}>
                  <LoadErrorLine contentName="Some of your messages" onRetry={refresh} />
                </View>
              ) : null
            }
            ListEmptyComponent={
              isIncomplete ? (
                <LoadingOrError contentName="Your messages" hasFailed={!refreshing} onRetry={refresh} hideSpinner />
              ) : items.length ? null : (
                <Empty view={ready ? view : undefined} />
              )
            }
            ListFooterComponent={BottomBarFiller}
          />
        ) : (
          <View style={styles.content}>
            <Empty />
          </View>
        )}
      </AnalyticsScreenIDProvider>
    </View>
  );
}

const noItems: InboxItem[] = [];
const fromTheTop = { disabled: true };
const kindOf = ({ data }: Row) => data.inboxItemType;

function keyExtractor({ data }: Row): string {
  if (data.inboxItemType === 'BILL') return `bill ${data.id}`;
  if (data.inboxItemType === 'ORDER') return `order ${data.orderid}`;
  return 'requestid' in data ? `request ${data.requestid}` : `record ${data.token}`;
}

const renderRow = ({ item }: { item: Row }) => (
  <View style={kindOf(item) === 'BILL' ? styles.bill : styles.thread}>
    <InboxCard {...item} />
  </View>
);

/** The items that can be drawn, with their people. */
function useRows(items: InboxItem[]) {
  const known = useAppSelector(selectDoctorsAndPatients, shallowEqual);
  const merged = useAppSelector((state) => state.DoctorPatientsList.merged);
  return useMemo(
    () =>
      items.flatMap((data) => {
        const { toRender, ...people } = getDoctorPatientData(data, known);
        const isWhole = data.inboxItemType !== 'BILL' || canShowBill(data);
        return toRender && isWhole ? [{ data, merged: Boolean(merged[data.token ?? '']), ...people }] : [];
      }),
    [items, known, merged],
  );
}

function useView() {
  const [view, setView] = useState<InboxView>('ALL');
  const isSettled = useHasElapsed(400);
  useEffect(() => {
    if (isSettled) screenTracker(AnalyticsScreenIDs[view]);
  }, [isSettled, view]);
  return { view, setView, isSettled };
}

/** Without a view the inbox is still being built. */
const Empty = ({ view }: { view?: InboxView }) => (
  <View style={styles.empty}>
    {view === 'DOCTORS' ? (
      <EmptyState {...EmptyStateInfo.MessagesDoctors}>
        {Language.get('txt011', { functions: { $1: redirectToFindADoctorScreen } })}
      </EmptyState>
    ) : view === 'SERVICES' ? (
      <EmptyState {...EmptyStateInfo.MessagesServices}>
        {Language.get('txt313', { functions: { $1: () => openTab('Tabbed/Services') } })}
      </EmptyState>
    ) : (
      <BottomTabbedActivityLoader duration={view && 0} />
    )}
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { paddingTop: 20 },
  bill: { paddingHorizontal: 20, paddingBottom: 14 },
  thread: { paddingHorizontal: 20, paddingBottom: 20 },
  empty: { height: 460 },
});
