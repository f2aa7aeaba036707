import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Theme } from '@/components/theme/Theme';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/** Stands in place of the account's people: they are on their way, didn't come, or there are none. */
export function NoProfiles() {
  const { refreshing, failure, refreshFunc } = TokenData.useValue();
  const isIncomplete = useAppSelector(({ Account, DoctorPatientsList: { merged } }) =>
    Account.details.validTokenObjects.some(({ token }) => !(token in merged)),
  );
  if (refreshing) {
    return (
      <View style={styles.middle}>
        <ActivityIndicator size="large" />
      </View>
    );
  }
  if (failure || isIncomplete) {
    const advice = failure ? adviceFor(failure) : TRY_LATER;
    return (
      <View style={styles.middle}>
        <ProblemNote message="Your profiles could not be loaded." advice={advice} onRetry={() => refreshFunc()} />
      </View>
    );
  }
  return <EmptyState {...EmptyStateInfo.Doctors} type="centered" textContent="You have no profiles yet." />;
}

const styles = StyleSheet.create({
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: Theme.Spacing.LARGE },
});
