import { FlatList, StyleSheet } from 'react-native';

import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AppointmentsError } from '@/modules/appointments/AppointmentsError';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
import { getDisplayStatus } from '@/modules/appointments/groups/stages';
import { keyExtractor } from '@/modules/appointments/keyExtractor';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { consultationTypes, defaultStatuses, filterByDate, isEmptyOrHasMatch } from '../../filters/filterOptions';
import { useFilter } from '../../filters/useFilter';
import { EmptyHistory } from '../EmptyHistory';
import { ConsultationCard } from './ConsultationCard';

/** Returns a function that checks whether a consultation matches the filters. */
function useConsultationFilter() {
  const [selectedStatusOptions] = useFilter('consultStatus');
  const [selectedTypes] = useFilter('consultTypes');
  const [selectedDoctorIDs] = useFilter('doctors');
  const [dateFilter] = useFilter('date');
  const doctorsById = useAppSelector((state) => state.DoctorPatientsList.doctors);
  const patientRecordsByToken = useAppSelector((state) => state.DoctorPatientsList.data);

  const selectedStatuses = selectedStatusOptions.flatMap(({ statuses }) => statuses);
  // Even without a selection, the history only shows requests that are pending, cancelled or declined.
  const shownStatuses = selectedStatusOptions.length ? selectedStatuses : defaultStatuses;

  return (appointment: AppointmentRecord) => {
    const { usertag: doctorTag, token = '', virtualconsult: isOnline } = appointment;
    const status = getDisplayStatus(appointment);
    const hasShownStatus = status !== undefined && shownStatuses.includes(status);
    const consultationType = isOnline ? consultationTypes.ONLINE : consultationTypes.INPERSON;
    // Some appointments lack the doctor's tag. The patient record of the appointment also names the doctor.
    const isWithDoctor = (doctorID: string) => {
      const isTaggedDoctor = !!doctorTag && doctorsById[doctorID]?.usertag === doctorTag;
      const isDoctorOfRecord = patientRecordsByToken[token]?.doctor === doctorID;
      return isTaggedDoctor || isDoctorOfRecord;
    };
    return (
      hasShownStatus &&
      isEmptyOrHasMatch(selectedDoctorIDs, isWithDoctor) &&
      isEmptyOrHasMatch(selectedTypes, (selectedType) => selectedType === consultationType) &&
      filterByDate(dateFilter, appointment.date ?? appointment.appointmentdate)
    );
  };
}

/** The booking requests that are pending, cancelled or declined. */
export function ConsultationsScreen() {
  const {
    data: appointmentGroups,
    ready: hasLoaded,
    refreshing,
    failure,
    func__ManualRefresh,
  } = AppointmentData.useValue();
  const matchesFilters = useConsultationFilter();
  // An appointment can be in several groups, so the set removes the duplicates.
  const appointments = new Set([
    ...appointmentGroups.action_required,
    ...appointmentGroups.combined,
    ...appointmentGroups.declined,
  ]);
  const shownAppointments = [...appointments].filter(matchesFilters);

  const emptyState =
    hasLoaded && !failure ? (
      <EmptyHistory contentName="requests for consultations" />
    ) : (
      <LoadingOrError
        contentName="Your consultations"
        hasFailed={!!failure && !refreshing}
        onRetry={func__ManualRefresh}
        hideSpinner
      />
    );
  return (
    <>
      <AppointmentsFetcher />
      <FlatList
        tabIndex={0}
        data={shownAppointments}
        keyExtractor={keyExtractor}
        renderItem={({ item }) => <ConsultationCard item={item} />}
        initialNumToRender={3}
        windowSize={3}
        contentContainerStyle={styles.list}
        ListHeaderComponent={shownAppointments.length ? AppointmentsError : undefined}
        ListEmptyComponent={emptyState}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={() => func__ManualRefresh()} />}
      />
    </>
  );
}

const styles = StyleSheet.create({ list: { flexGrow: 1, gap: 24, padding: 20 } });
