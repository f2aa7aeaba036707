import { NavigationRouteContext } from '@react-navigation/native';
import { createContext, type ReactNode, useContext } from 'react';

import { getScreenID } from './getScreenID';

const AnalyticsScreenIDContext = createContext('');

type Props = { screenID: string; children: ReactNode };

/** Sets the screen id for the analytics events of all components inside. By default, the id comes from the route. */
export function AnalyticsScreenIDProvider({ screenID, children }: Props) {
  return <AnalyticsScreenIDContext value={getScreenID(screenID)}>{children}</AnalyticsScreenIDContext>;
}

export function useAnalyticsScreenID(suffix = ''): string {
  const providedID = useContext(AnalyticsScreenIDContext);
  const route = useContext(NavigationRouteContext);
  const screenID = providedID || getScreenID(route?.name ?? '');
  return `${screenID}${suffix}`;
}
