import { createContext, type ReactNode, useContext } from 'react';

const AnalyticsScreenIDContext = createContext('');

type Props = { screenID: string; children: ReactNode };

/** Tells everything inside which screen it is shown in, for the ids in its analytics events. */
export function AnalyticsScreenIDProvider({ screenID, children }: Props) {
  return <AnalyticsScreenIDContext value={screenID}>{children}</AnalyticsScreenIDContext>;
}

export const useAnalyticsScreenID = (suffix = ''): string => `${useContext(AnalyticsScreenIDContext)}${suffix}`;
