import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { EmptyState } from '@/components/widgets/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/emptyStates';
import { ProblemNote } from '@/components/widgets/ProblemNote';
import { adviceFor } from '@/core/requests/adviceFor';
import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/** What there is to say about the list as a whole: that something is missing, or that there is nothing. */
export function AppointmentsStatus({ tellsOfNone = true }) {
  const { data, ready, refreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  if (failure) {
    return (
      <View style={styles.failure}>
        <ProblemNote
          message="Your appointments could not be refreshed."
          advice={adviceFor(failure)}
          onRetry={func__ManualRefresh}
          isRetrying={refreshing}
        />
      </View>
    );
  }
  const isEmpty = tellsOfNone && ready && ConsultationCategoriesOrder.every((group) => !data[group].length);
  return isEmpty ? <EmptyState {...EmptyStateInfo.Appointments} type="centered" contentStyle={styles.empty} /> : null;
}

const styles = StyleSheet.create({
  failure: {
    gap: Theme.Spacing.MEDIUM,
    padding: Theme.Spacing.BASE,
    borderRadius: 10,
    backgroundColor: Theme.Colors.brand.gray10,
  },
  empty: { minHeight: 320 },
});
