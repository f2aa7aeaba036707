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

const listRenderDelayMs = 400;

type Row = ReturnType<typeof useRows>[number];

/** The inbox: the account's chats and unpaid bills. */
export function MessagesTabNavigator() {
  const listRef = useRef<FlashListRef<Row>>(null);
  const { view, setView, canRenderList } = useInboxView();
  const {
    data: itemsByView,
    ready,
    refreshing,
    hasFailed,
    hasMissingChats,
    isStale,
  } = useRefreshWhileFocused(MessagesData.useValue());
  const items = canRenderList ? itemsByView[view] : noItems;
  const rows = useRows(items);
  const { hasMissingRecords, hasStaleRecords, refresh } = useManualRefresh();

  const selectView = ({ id }: { id: InboxView }) => {
    listRef.current?.scrollToOffset({ offset: 0, animated: true });
    setView(id);
  };

  const renderStaleNote = () => (
    <View style={styles.bill}>
      <LoadErrorLine contentName="Some of your messages" onRetry={refresh} />
    </View>
  );
  const renderEmptyList = () => {
    const isIncomplete = hasFailed || hasMissingChats || hasMissingRecords;
    if (isIncomplete) {
      return <LoadingOrError contentName="Your messages" hasFailed={!refreshing} onRetry={refresh} hideSpinner />;
    }
    // `useRows` hides items until their doctors and patients are loaded.
    const hasHiddenItems = items.length > 0;
    if (hasHiddenItems) return null;
    return ready ? <EmptyInbox view={view} /> : <InboxLoader />;
  };
  const hasOldRows = rows.length > 0 && (isStale || hasStaleRecords);

  return (
    <View style={styles.screen}>
      <TabTopBar />
      <TabMenu menus={views} selectedID={view} onPress={selectView} />
      <AnalyticsScreenIDProvider screenID={AnalyticsScreenIDs[view]}>
        {canRenderList ? (
          <FlashList
            ref={listRef}
            data={rows}
            renderItem={renderRow}
            keyExtractor={keyExtractor}
            getItemType={getItemType}
            maintainVisibleContentPosition={disabledPositionKeeping}
            contentContainerStyle={styles.content}
            refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
            ListHeaderComponent={hasOldRows ? renderStaleNote() : null}
            ListEmptyComponent={renderEmptyList()}
            ListFooterComponent={BottomBarFiller}
          />
        ) : (
          <View style={styles.content}>
            <InboxLoader />
          </View>
        )}
      </AnalyticsScreenIDProvider>
    </View>
  );
}

const noItems: InboxItem[] = [];
/** Without this setting, new chats would appear above the visible area. */
const disabledPositionKeeping = { disabled: true };
const getItemType = ({ data }: Row) => data.inboxItemType;

function keyExtractor({ data }: Row): string {
  if (data.inboxItemType === 'BILL') return `bill ${data.id}`;
  if (data.inboxItemType === 'ORDER') return `order ${data.orderid}`;
  return 'requestid' in data ? `request ${data.requestid}` : `record ${data.token}`;
}

const renderRow = ({ item }: { item: Row }) => (
  <View style={getItemType(item) === 'BILL' ? styles.bill : styles.thread}>
    <InboxCard {...item} />
  </View>
);

/** Returns the items that can be shown, each with its doctor and patient. */
function useRows(items: InboxItem[]) {
  const doctorsAndPatients = useAppSelector(selectDoctorsAndPatients, shallowEqual);
  const archivedOrMergedRecords = useAppSelector((state) => state.DoctorPatientsList.merged);
  return useMemo(
    () =>
      items.flatMap((item) => {
        const { toRender: hasNeededPeople, ...people } = getDoctorPatientData(item, doctorsAndPatients);
        const canRender = hasNeededPeople && (item.inboxItemType !== 'BILL' || canShowBill(item));
        if (!canRender) return [];
        const isArchivedOrMerged = Boolean(archivedOrMergedRecords[item.token ?? '']);
        return [{ data: item, merged: isArchivedOrMerged, ...people }];
      }),
    [items, doctorsAndPatients, archivedOrMergedRecords],
  );
}

function useInboxView() {
  const [view, setView] = useState<InboxView>('ALL');
  // The tab opens faster if its list renders after a delay.
  const canRenderList = useHasElapsed(listRenderDelayMs);
  useEffect(() => {
    if (canRenderList) screenTracker(AnalyticsScreenIDs[view]);
  }, [canRenderList, view]);
  return { view, setView, canRenderList };
}

const InboxLoader = () => (
  <View style={styles.empty}>
    <BottomTabbedActivityLoader />
  </View>
);

function EmptyInbox({ view }: { view: InboxView }) {
  const doctorsLinkHandlers = { $1: redirectToFindADoctorScreen };
  const servicesLinkHandlers = { $1: () => openTab('Tabbed/Services') };
  return (
    <View style={styles.empty}>
      {view === 'DOCTORS' && (
        <EmptyState {...EmptyStateInfo.MessagesDoctors}>
          {Language.get('txt011', { functions: doctorsLinkHandlers })}
        </EmptyState>
      )}
      {view === 'SERVICES' && (
        <EmptyState {...EmptyStateInfo.MessagesServices}>
          {Language.get('txt313', { functions: servicesLinkHandlers })}
        </EmptyState>
      )}
      {/* With a duration of 0, this shows only the logo and no spinner. */}
      {view === 'ALL' && <BottomTabbedActivityLoader duration={0} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { paddingTop: 20 },
  bill: { paddingHorizontal: 20, paddingBottom: 14 },
  thread: { paddingHorizontal: 20, paddingBottom: 20 },
  empty: { height: 460 },
});
