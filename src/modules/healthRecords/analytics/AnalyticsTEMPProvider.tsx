import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { createBabyBookAnalytics } from './widgetParameters';

const AnalyticsTEMPContext = createContext(createBabyBookAnalytics());

/**
 * The baby book's cards store their data here, so that analytics events can contain it. Storing data doesn't render any
 * component again.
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
