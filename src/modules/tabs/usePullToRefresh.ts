import { useState } from 'react';

import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/** For a `RefreshControl`. It turns for a pull and for the first load, not for each refresh that runs by itself. */
export function usePullToRefresh() {
  const { ready, refreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  const [isPulled, setIsPulled] = useState(false);
  if (isPulled && !refreshing) setIsPulled(false);
  return {
    // With a failure, the button beside its words turns instead.
    refreshing: refreshing && !failure && (isPulled || !ready),
    onRefresh() {
      setIsPulled(true);
      func__ManualRefresh();
    },
  };
}
