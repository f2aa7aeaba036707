import { useState } from 'react';

import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/**
 * Returns the props of a `RefreshControl` that refreshes the appointments. The spinner only shows for the first load
 * and after the patient has pulled the list down.
 */
export function useAppointmentsRefresh() {
  const { ready: hasLoadedOnce, refreshing: isRefreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  const [isManualRefresh, setIsManualRefresh] = useState(false);
  // `onRefresh` makes both values true at once. `isRefreshing` becomes false when the refresh has ended.
  const hasManualRefreshEnded = isManualRefresh && !isRefreshing;
  if (hasManualRefreshEnded) setIsManualRefresh(false);
  return {
    // After a failure, the "Try again" button has its own spinner, so the list shows none.
    refreshing: isRefreshing && !failure && (isManualRefresh || !hasLoadedOnce),
    onRefresh() {
      setIsManualRefresh(true);
      func__ManualRefresh();
    },
  };
}
