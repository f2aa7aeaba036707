import { NavigationRouteContext } from '@react-navigation/native';
import { createContext, type ReactNode, useContext } from 'react';

import { screenIDOf } from './screenIDOf';

const AnalyticsScreenIDContext = createContext('');

type Props = { screenID: string; children: ReactNode };

/** Tells everything inside which screen it is shown in, for the ids in its analytics events. */
export function AnalyticsScreenIDProvider({ screenID, children }: Props) {
  return <AnalyticsScreenIDContext value={screenIDOf(screenID)}>{children}</AnalyticsScreenIDContext>;
}

/** The screen's analytics id with something added; where no provider tells it, the open route does. */
export function useAnalyticsScreenID(suffix = ''): string {
  const given = useContext(AnalyticsScreenIDContext);
  const route = useContext(NavigationRouteContext);
  return `${given || screenIDOf(route?.name ?? '')}${suffix}`;
}
