import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { SafeAreaBottom } from '@/components/buttons/SafeAreaBottom';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import type { ScreenProps } from '@/core/navigation/Route';
import { useRead } from '@/core/reading/useRead';
import { adviceFor } from '@/core/requests/adviceFor';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import type { SessionRecord } from '@/modules/calls/schemas';
import { getAllSessions } from '@/modules/calls/service';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { ConsultationCard } from '../cards/ConsultationCard';
import { joinCall } from '../navigation';
import { SessionCard } from '../sessions/SessionCard';

export function SessionsScreen({ route: { params } }: ScreenProps<'Flow__Calls/Sessions'>) {
  const isActive = params?.showType === 'active';
  const token = params?.token ?? params?.tokenObject?.token ?? '';
  const sessions: SessionRecord[] | undefined = useAppSelector(({ Call }) =>
    isActive ? Call.activeSessionsList : Call.sessionsList[token],
  );
  const { isLoading, hasFailed, isStale, failure, refresh } = usePastSessions(isActive ? '' : token);

  const empty = isLoading ? (
    <ActivityIndicator size="large" />
  ) : hasFailed ? (
    <ProblemNote message="Your consultations could not be loaded." advice={adviceFor(failure)} onRetry={refresh} />
  ) : (
    <>
      <Text xClass={['_titleMedium', 'textCenter', 'labelColor']}>No consultations yet</Text>
      <Text xClass={['_subheadRegular', 'labelColor', 'textCenter']}>
        All your consultations with the doctor will be found here
      </Text>
    </>
  );

  return (
    <PlainScreen title={isActive ? 'Active Consultations' : 'Consultations'} headType="back" disableScroll>
      <FlatList
        data={sessions}
        keyExtractor={({ channelid, start_date }, index) => channelid || start_date || String(index)}
        renderItem={({ item }) =>
          isActive ? (
            <ConsultationCard
              data={{ virtualconsult: true, status: 'Serving', token: item.token, callInfo: item }}
              onPress={() => joinCall(item)}
            />
          ) : (
            <SessionCard {...item} selectedToken={token} />
          )
        }
        refreshControl={<RefreshControl refreshing={false} onRefresh={refresh} />}
        ListHeaderComponent={
          <>
            <TopBarBuffer />
            {isStale && !!sessions?.length && (
              <LoadErrorLine contentName="Your latest consultations" onRetry={refresh} />
            )}
          </>
        }
        ListFooterComponent={<SafeAreaBottom />}
        ListEmptyComponent={<View style={styles.empty}>{empty}</View>}
        contentContainerStyle={styles.list}
        tabIndex={0}
      />
    </PlainScreen>
  );
}

/** Fetches a second after the screen has opened, unless the stored list is fresh. */
function usePastSessions(token: string) {
  const record = useValidRecord(token);
  const hasPaused = useHasElapsed(1000);
  const isWanted = !!record && hasPaused;
  const { isBusy, ...reading } = useRead(
    async (isAskedFor) => {
      const lastUpdated = store.getState().Call.sessionsListLastUpdated[token];
      if (record && (isAskedFor || utc_isOverXSeconds(lastUpdated, 50))) await getAllSessions(record);
    },
    [record, token],
    { enabled: isWanted },
  );
  return { ...reading, isLoading: !!record && (isBusy || !hasPaused) };
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 16, paddingHorizontal: 20 },
  empty: { flex: 1, justifyContent: 'center', gap: 8 },
});
