import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { createWidgetParameters } from './widgetParameters';

const AnalyticsTEMPContext = createContext(createWidgetParameters());

/**
 * Returns functions that store the data of the baby book's cards and create the parameters of analytics events from it.
 * Storing data doesn't render the calling component again.
 */
export const useBabyBookAnalytics = () => useContext(AnalyticsTEMPContext);

export function AnalyticsTEMPProvider({ children }: { children: ReactNode }) {
  const [widgetParameters] = useState(createWidgetParameters);
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));

  useEffect(() => {
    if (!isSignedIn) widgetParameters.clearWidgetData();
  }, [isSignedIn, widgetParameters]);

  return <AnalyticsTEMPContext value={widgetParameters}>{children}</AnalyticsTEMPContext>;
}
