import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { createBabyBookAnalytics } from './widgetParameters';

const AnalyticsTEMPContext = createContext(createBabyBookAnalytics());

/**
 * Returns functions that store the data of the baby book's cards and create the parameters of analytics events from it.
 * Storing data doesn't render any component again.
 */
export const useBabyBookAnalytics = () => useContext(AnalyticsTEMPContext);

/** Provides `useBabyBookAnalytics`, and clears its data when the user signs out. */
export function AnalyticsTEMPProvider({ children }: { children: ReactNode }) {
  const [analytics] = useState(createBabyBookAnalytics);
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));

  useEffect(() => {
    if (!isSignedIn) analytics.clearStoredData();
  }, [isSignedIn, analytics]);

  return <AnalyticsTEMPContext value={analytics}>{children}</AnalyticsTEMPContext>;
}
