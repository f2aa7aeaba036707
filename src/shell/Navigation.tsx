import '@/platform/input/backKey';

import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { type ReactNode, useEffect } from 'react';

import { Theme } from '@/components/theme/Theme';
import { navigationRef } from '@/core/navigation/references';

import { trackScreenChanges } from './trackScreenChanges';

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: Theme.Colors.brand.white } };

/** Disables URLs for screens. Otherwise, the browser's history would contain the credentials from the route params. */
const disabledLinking = { enabled: false, prefixes: [] };

export function Navigation({ children }: { children: ReactNode }) {
  useEffect(trackScreenChanges, []);
  return (
    <NavigationContainer ref={navigationRef} theme={theme} linking={disabledLinking} documentTitle={{ enabled: false }}>
      {children}
    </NavigationContainer>
  );
}
