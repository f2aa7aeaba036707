import { useState } from 'react';

import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/**
 * Returns the props of a `RefreshControl` that refreshes the appointments. The spinner only shows for the first load
 * and after the patient has pulled the list down.
 */
export function usePullToRefresh() {
  const { ready: hasLoadedOnce, refreshing: isRefreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  const [hasPulled, setHasPulled] = useState(false);
  // `onRefresh` makes `hasPulled` and `isRefreshing` true at the same time. So if only `hasPulled` is true, the refresh
  // has ended. Reset `hasPulled`, so that the next automatic refresh doesn't show the spinner.
  const hasRefreshEnded = hasPulled && !isRefreshing;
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
