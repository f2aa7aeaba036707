import '@/platform/input/backKey';

import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { type ReactNode, useEffect } from 'react';

import { Theme } from '@/components/theme/Theme';
import { navigationRef } from '@/core/navigation/references';

import { trackScreenChanges } from './trackScreenChanges';

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: Theme.Colors.brand.white } };

/**
 * Disables URLs for screens, because these URLs would contain all route params. The browser's history would keep the
 * credentials in the params.
 */
const disabledLinking = { enabled: false, prefixes: [] };

export function Navigation({ children }: { children: ReactNode }) {
  // Keeps `routeNameRef` up to date, and reports each new screen to analytics.
  useEffect(trackScreenChanges, []);
  return (
    <NavigationContainer ref={navigationRef} theme={theme} linking={disabledLinking} documentTitle={{ enabled: false }}>
      {children}
    </NavigationContainer>
  );
}
