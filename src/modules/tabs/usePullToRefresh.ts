import { useState } from 'react';

import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/**
 * Returns the props of a `RefreshControl` that refreshes the appointments. The spinner only shows for the first load
 * and after the patient has pulled the list down.
 */
export function usePullToRefresh() {
  const { ready: hasLoadedOnce, refreshing: isRefreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  const [hasPulled, setHasPulled] = useState(false);
  // `onRefresh` sets `hasPulled` and `isRefreshing` to true in the same render. `isRefreshing` becomes false first.
  const hasRefreshEnded = hasPulled && !isRefreshing;
  // After the refresh, reset `hasPulled`, so that the next automatic refresh doesn't show the spinner.
  if (hasRefreshEnded) setHasPulled(false);
  return {
    // After a failure, the "Try again" button has its own spinner, so the list shows none.
    refreshing: isRefreshing && !failure && (hasPulled || !hasLoadedOnce),
    onRefresh() {
      setHasPulled(true);
      func__ManualRefresh();
    },
  };
}
