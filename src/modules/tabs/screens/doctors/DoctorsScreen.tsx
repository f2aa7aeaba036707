import { FlatList, StyleSheet, View } from 'react-native';

import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { EmptyState } from '@/components/widgets/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/emptyStates';
import { redirectToFindADoctorScreen } from '@/core/navigation/openTab';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getArchivedOrMergedTokens } from '@/modules/accounts/tokens';
import { DoctorListItem } from '@/modules/doctors/components/DoctorListItem';
import { ArchivedOrMergedIndicator } from '@/modules/queueTokens/components/ArchivedOrMergedIndicator';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import type { Doctor } from '@/modules/queueTokens/types';
import { RefreshControl } from '@/platform/RefreshControl';
import { Language } from '@/texts/Language';

/** The doctors who hold a record of the account. */
export function DoctorsScreen() {
  const { data, refreshing } = TokenData.useValue();
  return (
    <FlatList
      data={data.doctorsList}
      keyExtractor={(id) => id}
      renderItem={({ item: id }) => <DoctorRow id={id} unclaimed={data.unclaimedMigrationTokensByDoctor[id]} />}
      ListHeaderComponent={ArchivedNote}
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

function NoDoctors() {
  // Of an account that holds records, the doctors are only not known yet.
  const isUnknown = TokenData.useValue(({ refreshing, failure }) => refreshing || Boolean(failure));
  const holdsRecords = useAppSelector((state) => state.Account.details.validTokenObjects.length > 0);
  if (isUnknown && holdsRecords) return null;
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
  empty: { marginTop: 20 },
});
