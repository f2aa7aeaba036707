import '@/platform/input/backKey';

import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { type ReactNode, useEffect } from 'react';

import { Theme } from '@/components/theme/Theme';
import { navigationRef } from '@/core/navigation/references';

import { watchScreens } from './watchScreens';

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: Theme.Colors.brand.white } };

/**
 * In a browser, screens have no URLs of their own. React Navigation would otherwise create a URL from all route params
 * each time a screen opens, and the browser would keep the credentials in these params in its history.
 */
const disabledLinking = { enabled: false, prefixes: [] };

export function Navigation({ children }: { children: ReactNode }) {
  useEffect(watchScreens, []);
  return (
    <NavigationContainer ref={navigationRef} theme={theme} linking={disabledLinking} documentTitle={{ enabled: false }}>
      {children}
    </NavigationContainer>
  );
}
