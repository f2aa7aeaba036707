import { FlatList, StyleSheet } from 'react-native';

import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
import { AppointmentsNotLoaded } from '@/modules/appointments/AppointmentsNotLoaded';
import { getDisplayStatus as appointmentStatus } from '@/modules/appointments/groups/stages';
import { keyExtractor } from '@/modules/appointments/keyExtractor';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { useFilter } from '../../filters/useFilter';
import { admits, consultationTypes, defaultStatuses, filterByDate } from '../../filters/vocabulary';
import { NothingListed } from '../NothingListed';
import { ConsultationCard } from './ConsultationCard';

/** Whether an item is a request that passes the filters. */
function useIsListed() {
  const [[consultStatus], [consultTypes]] = [useFilter('consultStatus'), useFilter('consultTypes')];
  const [[chosenDoctors], [date]] = [useFilter('doctors'), useFilter('date')];
  const doctors = useAppSelector((state) => state.DoctorPatientsList.doctors);
  const records = useAppSelector((state) => state.DoctorPatientsList.data);
  const statuses = consultStatus.length ? consultStatus.flatMap((entry) => entry.statuses) : defaultStatuses;

  return (item: AppointmentRecord) => {
    const { usertag, token = '', virtualconsult } = item;
    const type = virtualconsult ? consultationTypes.ONLINE : consultationTypes.INPERSON;
    return (
      statuses.some((status) => status === appointmentStatus(item)) &&
      admits(chosenDoctors, (id) => (!!usertag && doctors[id]?.usertag === usertag) || records[token]?.doctor === id) &&
      admits(consultTypes, (chosen) => chosen === type) &&
      filterByDate(date, item.date ?? item.appointmentdate)
    );
  };
}

export function ConsultationsScreen() {
  const { data, ready, refreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  const listed = [...new Set([...data.action_required, ...data.combined, ...data.declined])].filter(useIsListed());
  return (
    <>
      <AppointmentsFetcher />
      <FlatList
        tabIndex={0}
        data={listed}
        keyExtractor={keyExtractor}
        renderItem={({ item }) => <ConsultationCard item={item} />}
        initialNumToRender={3}
        windowSize={3}
        contentContainerStyle={styles.list}
        ListHeaderComponent={listed.length ? AppointmentsNotLoaded : undefined}
        ListEmptyComponent={
          ready && !failure ? (
            <NothingListed what="requests for consultations" />
          ) : (
            <LoadingOrError
              contentName="Your consultations"
              hasFailed={!!failure && !refreshing}
              onRetry={func__ManualRefresh}
              hideSpinner
            />
          )
        }
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={() => func__ManualRefresh()} />}
      />
    </>
  );
}

const styles = StyleSheet.create({ list: { flexGrow: 1, gap: 24, padding: 20 } });
