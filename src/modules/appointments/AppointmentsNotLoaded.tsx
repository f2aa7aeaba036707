import { NotLoaded } from '@/components/widgets/notes/NotLoaded';
import { offlineAdvice } from '@/core/requests/adviceFor';

import { AppointmentData } from './provider/AppointmentData';

/** Stands above a list of appointments, or in its place, for as long as the last refresh didn't bring them all. */
export function AppointmentsNotLoaded({ isListEmpty }: { isListEmpty?: boolean }) {
  const { failure, refreshing, func__ManualRefresh } = AppointmentData.useValue();
  if (!failure) return null;
  return (
    <NotLoaded
      what={isListEmpty ? 'Your appointments' : 'Some of your appointments'}
      hasFailed
      advice={offlineAdvice(failure)}
      onRetry={func__ManualRefresh}
      isRetrying={refreshing}
    />
  );
}
