import { FlatList, StyleSheet, View } from 'react-native';

import { BottomTabbedActivityLoader } from '@/components/widgets/ActivityLoaderScreen';
import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { redirectToFindADoctorScreen } from '@/core/navigation/openTab';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getArchivedOrMergedTokens } from '@/modules/accounts/tokens';
import { DoctorListItem } from '@/modules/doctors/components/DoctorListItem';
import { ArchivedOrMergedIndicator } from '@/modules/queueTokens/components/ArchivedOrMergedIndicator';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { hasMissingDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';
import type { Doctor } from '@/modules/queueTokens/types';
import { RefreshControl } from '@/platform/views/RefreshControl';
import { Language } from '@/texts/Language';

/** Lists the doctors of all patients in this account. */
export function DoctorsScreen() {
  const { data: recordLists, refreshing: isRefreshing } = TokenData.useValue();
  const hasDoctors = recordLists.doctorsList.length > 0;
  return (
    <FlatList
      data={recordLists.doctorsList}
      keyExtractor={(doctorId) => doctorId}
      renderItem={({ item: doctorId }) => (
        <DoctorRow doctorId={doctorId} unclaimedProfiles={recordLists.unclaimedMigrationTokensByDoctor[doctorId]} />
      )}
      // If the list is empty, `EmptyList` shows the error message.
      ListHeaderComponent={hasDoctors ? ArchivedProfilesNoteAndRefreshError : ArchivedProfilesNote}
      ListEmptyComponent={EmptyList}
      ListFooterComponent={<BottomBarFiller />}
      // Shows a spinner during automatic refreshes. The patient can't refresh the list by pulling.
      refreshControl={<RefreshControl refreshing={isRefreshing} />}
      contentContainerStyle={styles.content}
    />
  );
}

/** Also finds doctors that an older version of the app has saved in `doctorsSave`. */
const findDoctor = ({ DoctorPatientsList, System }: RootState, doctorId: string) =>
  DoctorPatientsList.doctors[doctorId] ?? (System.doctorsSave[doctorId] as Partial<Doctor> | undefined);

function DoctorRow({ doctorId, unclaimedProfiles }: { doctorId: string; unclaimedProfiles?: string[] }) {
  const doctor = useAppSelector((state) => findDoctor(state, doctorId));
  const blockedUsertags = useAppSelector((state) => state.Account.details.blockbooking);
  if (!doctor) return null;
  const isBookingBlocked = Boolean(doctor.usertag && blockedUsertags?.includes(doctor.usertag));
  return (
    <View style={styles.doctor}>
      <DoctorListItem
        doctorID={doctorId}
        doctorData={doctor}
        unclaimedProfiles={unclaimedProfiles}
        bookingBlocked={isBookingBlocked}
      />
    </View>
  );
}

function ArchivedProfilesNote() {
  const hasArchivedOrMergedProfiles = useAppSelector(({ Account, DoctorPatientsList }) => {
    const tokens = getArchivedOrMergedTokens(Account.details.validTokenObjects, DoctorPatientsList.merged);
    return tokens.length > 0;
  });
  if (!hasArchivedOrMergedProfiles) return null;
  return (
    <View style={styles.archived}>
      <ArchivedOrMergedIndicator
        merged={hasArchivedOrMergedProfiles}
        textString="You have profiles that are archived or merged"
      />
    </View>
  );
}

function ArchivedProfilesNoteAndRefreshError() {
  const { isStale: hasRefreshFailed, refreshing: isRefreshing, refreshFunc } = TokenData.useValue();
  return (
    <>
      <ArchivedProfilesNote />
      {hasRefreshFailed && (
        <LoadingOrError
          contentName="Some of your providers"
          hasFailed
          onRetry={refreshFunc}
          isRetrying={isRefreshing}
        />
      )}
    </>
  );
}

function EmptyList() {
  const { isIncomplete: areRecordsIncomplete, refreshing: isRefreshing, refreshFunc } = TokenData.useValue();
  // While details of patient records are missing, the account may have doctors that aren't listed yet.
  const areDetailsMissing = useAppSelector(hasMissingDetails);
  const mayHaveDoctors = areDetailsMissing || areRecordsIncomplete;
  if (mayHaveDoctors) {
    if (isRefreshing) return <BottomTabbedActivityLoader />;
    return (
      <View style={styles.failure}>
        <ProblemNote message="Failed to load content." onRetry={refreshFunc} />
      </View>
    );
  }
  const linkHandlers = { $1: redirectToFindADoctorScreen };
  return (
    <EmptyState {...EmptyStateInfo.Doctors} contentStyle={styles.empty}>
      {Language.get('txt011', { functions: linkHandlers })}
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
