import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { SafeAreaBottom } from '@/components/buttons/SafeAreaBottom';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import type { ScreenProps } from '@/core/navigation/Route';
import { useQuery } from '@/core/reading/useQuery';
import { getAdvice } from '@/core/requests/getAdvice';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import type { SessionRecord } from '@/modules/calls/schemas';
import { getAllSessions } from '@/modules/calls/service';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { ConsultationCard } from '../cards/ConsultationCard';
import { joinCall } from '../navigation';
import { SessionCard } from '../sessions/SessionCard';

const fetchDelayMs = 1000;
const maxListAgeSeconds = 50;

/** Lists the account's ongoing online consultations, or all online consultations of one patient record. */
export function SessionsScreen({ route: { params } }: ScreenProps<'Flow__Calls/Sessions'>) {
  const showsOngoingSessions = params?.showType === 'active';
  const token = params?.token ?? params?.tokenObject?.token ?? '';
  const sessions: SessionRecord[] | undefined = useAppSelector(({ Call }) =>
    showsOngoingSessions ? Call.activeSessionsList : Call.sessionsList[token],
  );
  // Don't fetch the ongoing consultations, because the app always keeps their list up to date.
  const tokenToFetch = showsOngoingSessions ? '' : token;
  const query = useSessionsOfRecord(tokenToFetch);
  const isOutdatedList = query.isStale && !!sessions?.length;

  const renderOngoingSession = ({ item: session }: { item: SessionRecord }) => (
    <ConsultationCard
      data={{ virtualconsult: true, status: 'Serving', token: session.token, callInfo: session }}
      onPress={() => joinCall(session)}
    />
  );
  const renderSession = ({ item: session }: { item: SessionRecord }) => (
    <SessionCard {...session} selectedToken={token} />
  );
  const header = (
    <>
      <TopBarBuffer />
      {isOutdatedList && <LoadErrorLine contentName="Your latest consultations" onRetry={query.refresh} />}
    </>
  );
  return (
    <PlainScreen title={showsOngoingSessions ? 'Active Consultations' : 'Consultations'} headType="back" disableScroll>
      <FlatList
        data={sessions}
        keyExtractor={({ channelid, start_date }, index) => channelid || start_date || String(index)}
        renderItem={showsOngoingSessions ? renderOngoingSession : renderSession}
        refreshControl={<RefreshControl refreshing={false} onRefresh={query.refresh} />}
        ListHeaderComponent={header}
        ListFooterComponent={<SafeAreaBottom />}
        ListEmptyComponent={
          <View style={styles.empty}>
            <EmptyState query={query} />
          </View>
        }
        contentContainerStyle={styles.list}
        tabIndex={0}
      />
    </PlainScreen>
  );
}

function EmptyState({ query }: { query: ReturnType<typeof useSessionsOfRecord> }) {
  if (query.isLoading) return <ActivityIndicator size="large" />;
  if (query.hasFailed) {
    const message = 'Your consultations could not be loaded.';
    return <ProblemNote message={message} advice={getAdvice(query.failure)} onRetry={query.refresh} />;
  }
  return (
    <>
      <Text xClass={['_titleMedium', 'textCenter', 'labelColor']}>No consultations yet</Text>
      <Text xClass={['_subheadRegular', 'labelColor', 'textCenter']}>
        All your consultations with the doctor will be found here
      </Text>
    </>
  );
}

function useSessionsOfRecord(token: string) {
  const patientRecord = usePatientRecord(token);
  const hasDelayElapsed = useHasElapsed(fetchDelayMs);
  const sessionsQuery = useQuery(
    async (isRefresh) => {
      if (!patientRecord) return;
      const lastUpdated = store.getState().Call.sessionsListLastUpdated[token];
      const isListOutdated = utc_isOverXSeconds(lastUpdated, maxListAgeSeconds);
      if (isRefresh || isListOutdated) await getAllSessions(patientRecord);
    },
    [patientRecord, token],
    { enabled: !!patientRecord && hasDelayElapsed },
  );
  // Show the spinner during the delay too, or the screen would say that there are no consultations.
  const isLoading = !!patientRecord && (sessionsQuery.isBusy || !hasDelayElapsed);
  return { ...sessionsQuery, isLoading };
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 16, paddingHorizontal: 20 },
  empty: { flex: 1, justifyContent: 'center', gap: 8 },
});
