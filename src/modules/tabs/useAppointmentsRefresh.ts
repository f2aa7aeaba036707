import { useState } from 'react';

import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/**
 * Returns the props of a `RefreshControl` that refreshes the appointments. The spinner only shows for the first load
 * and after the patient has pulled the list down.
 */
export function useAppointmentsRefresh() {
  const { ready: hasLoadedOnce, refreshing: isRefreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  const [isManualRefresh, setIsManualRefresh] = useState(false);
  const startManualRefresh = () => {
    setIsManualRefresh(true);
    // `isRefreshing` becomes true in the same render as `isManualRefresh`.
    func__ManualRefresh();
  };
  // Reset the state at the end of the refresh, because the next refresh can be automatic.
  if (isManualRefresh && !isRefreshing) setIsManualRefresh(false);

  const isFirstLoad = !hasLoadedOnce;
  return {
    // After a failure, the "Try again" button has its own spinner, so the list shows none.
    refreshing: isRefreshing && !failure && (isManualRefresh || isFirstLoad),
    onRefresh: startManualRefresh,
  };
}
