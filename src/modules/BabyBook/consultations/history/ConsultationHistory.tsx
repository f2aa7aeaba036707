import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import NoConsultations from '@/assets/emptyStates/noConsultations.svg';
import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useCurrentToken } from '@/modules/healthRecords/babies/useBabies';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { ConsultationHistoryCard, LastConsultationHistoryCard } from './cards';
import { type HistoryRow, useConsultationHistory } from './useConsultationHistory';

const headers: Record<HistoryRow['kind'], string> = {
  now: 'Consultations Today',
  action_required: 'Action Required',
  future: 'Upcoming Consultations',
  pending: 'Pending Consultations',
  declined: 'Declined Requests',
  past: 'Past Consultations',
};

/** It has no top bar: the screen whose tab it is has one. */
export function ConsultationHistory({ route }: ScreenProps<'profile/consultation/history'>) {
  const { token: openedWith = '', source } = route.params ?? {};
  const token = useCurrentToken(openedWith);
  return (
    <PlainScreen ready disableScroll showTopBar={false} showSafeAreaBottom={false} title="Consultation History">
      <History key={token} token={token} source={source} />
    </PlainScreen>
  );
}

function History({ token, source }: { token: string; source?: string }) {
  const { data, isFetching, hasFailed, refresh, refreshing, ...history } = useConsultationHistory(token);
  useScreenEvent(history.latestPastConsult, source);

  const renderItem = ({ item, index }: { item: HistoryRow; index: number }) => (
    <View>
      {item.kind !== data[index - 1]?.kind && (
        <Text role="heading" xClass="Title3" style={styles.header}>
          {headers[item.kind]}
        </Text>
      )}
      {item.kind === 'past' ? (
        <LastConsultationHistoryCard token={token} lastVisitInfo={item.visit} />
      ) : (
        <ConsultationHistoryCard token={token} appointment={item.appointment} isUpcoming={item.kind === 'future'} />
      )}
    </View>
  );
  const notLoaded = hasFailed ? (
    <LoadingOrError
      contentName={data.length ? 'Some of the consultations' : 'The consultations'}
      hasFailed
      onRetry={refresh}
    />
  ) : undefined;
  return (
    <FlatList
      data={data}
      renderItem={renderItem}
      onEndReached={history.onEndReached}
      ListEmptyComponent={isFetching ? undefined : (notLoaded ?? <NoHistory token={token} />)}
      ListFooterComponent={isFetching ? <ActivityIndicator size="md" /> : data.length ? notLoaded : undefined}
      refreshControl={<RefreshControl refreshing={refreshing && data.length > 0} onRefresh={refresh} />}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.list}
    />
  );
}

function NoHistory({ token }: { token: string }) {
  const navigation = useNavigation();
  const usertag = useDoctorFromToken(token).doctor?.usertag;
  const book = () => navigation.navigate('FormScreen', { formType: 'BookingAppointment', usertag }, { pop: true });
  return (
    <EmptyState
      type="centered"
      icon={NoConsultations}
      textContent="No past consultations yet. Your doctor's notes and visit details will appear here."
      contentStyle={styles.empty}
    >
      {!!usertag && (
        <Text role="link" xClass={['Hyperlink1', 'dodgerblue']} onPress={book}>
          Book an Appointment
        </Text>
      )}
    </EmptyState>
  );
}

function useScreenEvent(latest: PastConsultation | undefined, source?: string) {
  const { generateAnalyticsApptsParams } = useBabyBookAnalytics();
  const log = useEffectEvent(() => {
    const common = generateAnalyticsApptsParams();
    const days = latest && toInstant(latest.appointmentdate || latest.date || '').diff(getCurrentTime(), 'day');
    const states = latest && [latest.status, latest.confirmationstatus].filter((state) => state != null).join('__');
    babyBookEventLogger('consult_history_screen', {
      ...common,
      date: `${common.date};apptPast:${days ?? 'empty'}`,
      status: `${common.status};apptPast:${states ?? 'empty'}`,
      source,
    });
  });
  useEffect(() => log(), []);
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 12, padding: 20, paddingTop: 10 },
  header: { marginVertical: 10 },
  empty: { width: '80%' },
});
