import '@/platform/input/backKey';

import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { type ReactNode, useEffect } from 'react';

import { Theme } from '@/components/theme/Theme';
import { navigationRef } from '@/core/navigation/references';

import { watchScreens } from './screenWatch';

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: Theme.Colors.brand.white } };

// Otherwise each screen that opens makes an address out of all the parameters of the one beneath.
const noAddresses = { enabled: false, prefixes: [] };

/**
 * Holds the app's navigation. In a browser no screen has an address of its own: parameters hold credentials, which
 * would stand in the history.
 */
export function Navigation({ children }: { children: ReactNode }) {
  useEffect(watchScreens, []);
  return (
    <NavigationContainer ref={navigationRef} theme={theme} linking={noAddresses} documentTitle={{ enabled: false }}>
      {children}
    </NavigationContainer>
  );
}
