import { CommonActions, type NavigationState, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useTimer } from '@/core/hooks/useTimer';
import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import type { RouteName } from '@/core/navigation/Route';
import { GetAccessToken } from '@/core/requests/account';
import { TabScreenNames, tabsFlowName } from '@/core/screenNames';

import type { CodeScreenActions } from './modifiers/BaseModifier';

type BackRoutes = {
  /** Where a signed-in patient goes back to. By default, the main tabs. */
  backTo?: RouteName;
  /** Where a signed-out patient goes back to. By default, the previous screen. */
  backToWhenSignedOut?: RouteName;
};

/** Returns the functions that close "OTPScreen" when the patient goes back, or after the code was accepted. */
export function useCodeNavigation({ backTo, backToWhenSignedOut }: BackRoutes) {
  const navigation = useNavigation();
  const { key: codeScreenKey } = useRoute();
  const [hasExitButton, setHasExitButton] = useState(false);
  const openRoute = (name: RouteName) => navigateOrReplace(navigation, name);

  const goBack = () => {
    if (GetAccessToken()) openRoute(backTo || tabsFlowName);
    else if (backToWhenSignedOut) openRoute(backToWhenSignedOut);
    else navigation.goBack();
  };

  const screenActions: CodeScreenActions = {
    runAfter: useTimer().start,
    isOpen: useIsMounted(),
    showExitButton: () => setHasExitButton(true),
    leave: () => {
      const isFocused = navigation.isFocused();
      if (isFocused) openRoute(backTo || tabsFlowName);
      else setHasExitButton(true);
      return isFocused;
    },
    openHome: () =>
      navigation.dispatch(({ routes }) => {
        const codeScreenIndex = routes.findIndex(({ key }) => key === codeScreenKey);
        // Keep the screens that cover "OTPScreen", such as an incoming call.
        const routesAbove = routes.slice(codeScreenIndex + 1);
        const tabsRoute = routes.find(({ name }) => name === tabsFlowName);
        const homeRoute = { ...tabsRoute, name: tabsFlowName, params: { screen: TabScreenNames.Home } };
        const newState = { index: routesAbove.length, routes: [homeRoute, ...routesAbove] };
        return CommonActions.reset(newState as NavigationState);
      }),
    continueAsClaim: () => navigation.setParams({ type: 'claim' }),
  };
  return { goBack, hasExitButton, screenActions };
}
