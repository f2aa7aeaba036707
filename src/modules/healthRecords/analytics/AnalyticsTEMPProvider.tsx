import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { createWidgetParameters } from './widgetParameters';

const AnalyticsTEMPContext = createContext(createWidgetParameters());

/**
 * Returns functions that collect the parameters of analytics events. The functions never change, so new parameters
 * don't render the component again.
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
