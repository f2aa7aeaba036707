import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { createBabyBookAnalytics } from './widgetParameters';

const AnalyticsTEMPContext = createContext(createBabyBookAnalytics());

export const useBabyBookAnalytics = () => useContext(AnalyticsTEMPContext);

export function AnalyticsTEMPProvider({ children }: { children: ReactNode }) {
  const [analytics] = useState(createBabyBookAnalytics);
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));

  useEffect(() => {
    if (!isSignedIn) analytics.clearStoredData();
  }, [isSignedIn, analytics]);

  return <AnalyticsTEMPContext value={analytics}>{children}</AnalyticsTEMPContext>;
}
