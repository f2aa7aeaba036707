import { useState } from 'react';

import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/**
 * Returns the props of a `RefreshControl` that refreshes the appointments. The spinner only shows for the first load
 * and after the patient has pulled the list down.
 */
export function useAppointmentsRefresh() {
  const { ready: hasLoadedOnce, refreshing: isRefreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  const [isManualRefresh, setIsManualRefresh] = useState(false);
  // `onRefresh` makes `isManualRefresh` and `isRefreshing` true at the same time. Later, `isRefreshing` becomes false.
  const hasManualRefreshEnded = isManualRefresh && !isRefreshing;
  if (hasManualRefreshEnded) setIsManualRefresh(false);
  const isFirstLoad = !hasLoadedOnce;
  return {
    // After a failure, the "Try again" button has its own spinner, so the list shows none.
    refreshing: isRefreshing && !failure && (isManualRefresh || isFirstLoad),
    onRefresh() {
      setIsManualRefresh(true);
      func__ManualRefresh();
    },
  };
}
