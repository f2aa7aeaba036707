import { FlatList, StyleSheet, View } from 'react-native';

import { BottomTabbedActivityLoader } from '@/components/widgets/ActivityLoaderScreen';
import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { redirectToFindADoctorScreen } from '@/core/navigation/openTab';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getArchivedOrMergedTokens } from '@/modules/accounts/tokens';
import { DoctorListItem } from '@/modules/doctors/components/DoctorListItem';
import { ArchivedOrMergedIndicator } from '@/modules/queueTokens/components/ArchivedOrMergedIndicator';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { hasMissingDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';
import type { Doctor } from '@/modules/queueTokens/types';
import { RefreshControl } from '@/platform/views/RefreshControl';
import { Language } from '@/texts/Language';

/** The doctors who hold a record of the account. */
export function DoctorsScreen() {
  const { data, refreshing } = TokenData.useValue();
  return (
    <FlatList
      data={data.doctorsList}
      keyExtractor={(id) => id}
      renderItem={({ item: id }) => <DoctorRow id={id} unclaimed={data.unclaimedMigrationTokensByDoctor[id]} />}
      ListHeaderComponent={data.doctorsList.length ? Notes : ArchivedNote}
      ListEmptyComponent={NoDoctors}
      ListFooterComponent={<BottomBarFiller />}
      refreshControl={<RefreshControl refreshing={refreshing} />}
      contentContainerStyle={styles.content}
    />
  );
}

function DoctorRow({ id, unclaimed }: { id: string; unclaimed?: string[] }) {
  const doctor = useAppSelector(
    (state) => state.DoctorPatientsList.doctors[id] ?? (state.System.doctorsSave[id] as Partial<Doctor> | undefined),
  );
  const blocked = useAppSelector((state) => state.Account.details.blockbooking);
  if (!doctor) return null;
  return (
    <View style={styles.doctor}>
      <DoctorListItem
        doctorID={id}
        doctorData={doctor}
        unclaimedProfiles={unclaimed}
        bookingBlocked={Boolean(doctor.usertag && blocked?.includes(doctor.usertag))}
      />
    </View>
  );
}

function ArchivedNote() {
  const hasAny = useAppSelector(
    ({ Account, DoctorPatientsList }) =>
      getArchivedOrMergedTokens(Account.details.validTokenObjects, DoctorPatientsList.merged).length > 0,
  );
  if (!hasAny) return null;
  return (
    <View style={styles.archived}>
      <ArchivedOrMergedIndicator merged textString="You have profiles that are archived or merged" />
    </View>
  );
}

function Notes() {
  const { isStale, refreshing, refreshFunc } = TokenData.useValue();
  return (
    <>
      <ArchivedNote />
      {isStale && (
        <LoadingOrError contentName="Some of your providers" hasFailed onRetry={refreshFunc} isRetrying={refreshing} />
      )}
    </>
  );
}

function NoDoctors() {
  const { isIncomplete, refreshing, refreshFunc } = TokenData.useValue();
  // A record whose details haven't come has a doctor all the same.
  const isUnknown = useAppSelector(hasMissingDetails) || isIncomplete;
  if (isUnknown) {
    if (refreshing) return <BottomTabbedActivityLoader />;
    return (
      <View style={styles.failure}>
        <ProblemNote message="Failed to load content." onRetry={refreshFunc} />
      </View>
    );
  }
  return (
    <EmptyState {...EmptyStateInfo.Doctors} contentStyle={styles.empty}>
      {Language.get('txt011', { functions: { $1: redirectToFindADoctorScreen } })}
    </EmptyState>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: 20 },
  doctor: { marginBottom: 20 },
  archived: { alignItems: 'center', marginBottom: 20 },
  failure: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 10 },
  empty: { marginTop: 20 },
});
