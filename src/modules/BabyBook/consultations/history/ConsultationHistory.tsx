import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import NoConsultationsDrawing from '@/assets/emptyStates/noConsultations.svg';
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
import { useTokenAfterRecordMerge } from '@/modules/healthRecords/babies/useBabies';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { ConsultationHistoryCard, LastConsultationHistoryCard } from './cards';
import { type HistoryRow, useConsultationHistory } from './useConsultationHistory';

const headers: Record<HistoryRow['category'], string> = {
  now: 'Consultations Today',
  action_required: 'Action Required',
  future: 'Upcoming Consultations',
  pending: 'Pending Consultations',
  declined: 'Declined Requests',
  past: 'Past Consultations',
};

/** This screen has no top bar, because it is a tab of `TabbedConsultationFiles`, which already has a top bar. */
export function ConsultationHistory({ route }: ScreenProps<'profile/consultation/history'>) {
  const { token: routeToken = '', source: analyticsSource } = route.params ?? {};
  // If the clinic merges the patient record into another one, the route's token is outdated.
  const token = useTokenAfterRecordMerge(routeToken);
  return (
    <PlainScreen ready disableScroll showTopBar={false} showSafeAreaBottom={false} title="Consultation History">
      <HistoryList key={token} token={token} source={analyticsSource} />
    </PlainScreen>
  );
}

function HistoryList({ token, source }: { token: string; source?: string }) {
  const history = useConsultationHistory(token);
  const { rows, isFetching, hasFailed, refresh, refreshing } = history;
  const isEmpty = rows.length === 0;
  useLogScreenView(history.latestPastConsult, source);

  function renderRow({ item: row, index }: { item: HistoryRow; index: number }) {
    const isFirstOfCategory = row.category !== rows[index - 1]?.category;
    return (
      <View>
        {isFirstOfCategory && (
          <Text role="heading" xClass="Title3" style={styles.header}>
            {headers[row.category]}
          </Text>
        )}
        {row.category === 'past' ? (
          <LastConsultationHistoryCard token={token} lastVisitInfo={row.consultation} />
        ) : (
          <ConsultationHistoryCard token={token} appointment={row.appointment} isUpcoming={row.category === 'future'} />
        )}
      </View>
    );
  }

  const errorNote = hasFailed ? (
    <LoadingOrError
      contentName={isEmpty ? 'The consultations' : 'Some of the consultations'}
      hasFailed
      onRetry={refresh}
    />
  ) : undefined;

  function renderFooter() {
    if (isFetching) return <ActivityIndicator size="md" />;
    return isEmpty ? undefined : errorNote;
  }

  return (
    <FlatList
      data={rows}
      renderItem={renderRow}
      onEndReached={history.onEndReached}
      ListEmptyComponent={isFetching ? undefined : (errorNote ?? <NoConsultations token={token} />)}
      ListFooterComponent={renderFooter()}
      refreshControl={<RefreshControl refreshing={refreshing && !isEmpty} onRefresh={refresh} />}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.list}
    />
  );
}

function NoConsultations({ token }: { token: string }) {
  const navigation = useNavigation();
  const doctorUsertag = useDoctorFromToken(token).doctor?.usertag;
  const openBookingForm = () =>
    navigation.navigate('FormScreen', { formType: 'BookingAppointment', usertag: doctorUsertag }, { pop: true });
  return (
    <EmptyState
      type="centered"
      icon={NoConsultationsDrawing}
      textContent="No past consultations yet. Your doctor's notes and visit details will appear here."
      contentStyle={styles.emptyState}
    >
      {!!doctorUsertag && (
        <Text role="link" xClass={['Hyperlink1', 'dodgerblue']} onPress={openBookingForm}>
          Book an Appointment
        </Text>
      )}
    </EmptyState>
  );
}

function useLogScreenView(latestConsultation: PastConsultation | undefined, analyticsSource?: string) {
  const { generateAnalyticsApptsParams } = useBabyBookAnalytics();
  const logScreenView = useEffectEvent(() => {
    const commonParams = generateAnalyticsApptsParams();
    const pastConsultation = latestConsultation && createPastConsultationParams(latestConsultation);
    babyBookEventLogger('consult_history_screen', {
      ...commonParams,
      // For example, "appt:2d;apptPast:-30" means an appointment in 2 days and a past consultation 30 days ago.
      date: `${commonParams.date};apptPast:${pastConsultation?.daysFromNow ?? 'empty'}`,
      status: `${commonParams.status};apptPast:${pastConsultation?.status ?? 'empty'}`,
      source: analyticsSource,
    });
  });
  useEffect(() => logScreenView(), []);
}

function createPastConsultationParams({ appointmentdate, date, status, confirmationstatus }: PastConsultation) {
  const consultationTime = toInstant(appointmentdate || date || '');
  return {
    daysFromNow: consultationTime.diff(getCurrentTime(), 'day'),
    status: [status, confirmationstatus].filter((part) => part != null).join('__'),
  };
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 12, padding: 20, paddingTop: 10 },
  header: { marginVertical: 10 },
  emptyState: { width: '80%' },
});
