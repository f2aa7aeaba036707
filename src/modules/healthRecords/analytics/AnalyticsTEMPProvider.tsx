import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { createWidgetParameters } from './widgetParameters';

const AnalyticsTEMPContext = createContext(createWidgetParameters());

/** The same functions for the whole run; a report draws nothing anew. */
export const useBabyBookAnalytics = () => useContext(AnalyticsTEMPContext);

export function AnalyticsTEMPProvider({ children }: { children: ReactNode }) {
  const [availableActions] = useState(createWidgetParameters);
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));

  useEffect(() => {
    if (!isSignedIn) availableActions.forgetWidgetData();
  }, [isSignedIn, availableActions]);

  return <AnalyticsTEMPContext value={availableActions}>{children}</AnalyticsTEMPContext>;
}
