import { useState } from 'react';

import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/**
 * Returns the props of a `RefreshControl` that refreshes the appointments. Its spinner only shows for the first load
 * and after the patient has pulled the list down, not for automatic refreshes.
 */
export function usePullToRefresh() {
  const { ready: hasLoadedOnce, refreshing: isLoading, failure, func__ManualRefresh } = AppointmentData.useValue();
  const [hasPulled, setHasPulled] = useState(false);
  // The refresh has ended, so reset the state. Otherwise the next automatic refresh would show the spinner.
  if (hasPulled && !isLoading) setHasPulled(false);
  return {
    // After a failure, the "Try again" button has its own spinner, so the list shows none.
    refreshing: isLoading && !failure && (hasPulled || !hasLoadedOnce),
    onRefresh() {
      setHasPulled(true);
      func__ManualRefresh();
    },
  };
}
