/*
 * Closes the code screen by way of the navigation state. Going back depends on whether there is an
 * access token, whereas `onwards` doesn't look at it. `canExit` starts as false and, once set,
 * stays true while the screen is mounted.
 */
import { CommonActions, type NavigationState, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useTimer } from '@/core/hooks/useTimer';
import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import type { RouteName } from '@/core/navigation/Route';
import { GetAccessToken } from '@/core/requests/account';
import { TabScreenNames, tabsFlowName } from '@/core/screenNames';

import type { OpenCodeScreen } from './modifiers/BaseModifier';

type Backwards = {
  /** Where somebody who is signed in goes back to; the main tabs without it. */
  backTo?: RouteName;
  /** Where anybody else does; one screen back without it. */
  backBeforeSignIn?: RouteName;
};

/** The ways out of the screen: back, and onwards once the code is accepted. */
export function useWayOut({ backTo, backBeforeSignIn }: Backwards) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const [canExit, setCanExit] = useState(false);
  const goTo = (name: RouteName) => navigateOrReplace(navigation, name);

  const goBack = () => {
    if (GetAccessToken()) goTo(backTo || tabsFlowName);
    else if (backBeforeSignIn) goTo(backBeforeSignIn);
    else navigation.goBack();
  };

  const onwards: OpenCodeScreen = {
    after: useTimer().start,
    isOpen: useIsMounted(),
    showExitButton: () => setCanExit(true),
    leave: () => {
      // If another screen covers this one, navigating would disturb what the patient is doing
      // there. An exit button is offered instead, and the result tells the caller which of the two
      // happened.
      const isInFront = navigation.isFocused();
      if (isInFront) goTo(backTo || tabsFlowName);
      else setCanExit(true);
      return isInFront;
    },
    openHome: () =>
      navigation.dispatch(({ routes }) => {
        // With the routes tabs, code and call, `above` holds just the call. The new state is then
        // home and call with index 1, so the call stays in front.
        const above = routes.slice(routes.findIndex((route) => route.key === key) + 1);
        const tabs = routes.find(({ name }) => name === tabsFlowName);
        // Spreading the old tabs route keeps its key, so that it counts as the same route. Without
        // such a route, the spread adds nothing.
        const home = { ...tabs, name: tabsFlowName, params: { screen: TabScreenNames.Home } };
        return CommonActions.reset({ index: above.length, routes: [home, ...above] } as NavigationState);
      }),
    continueAsClaim: () => navigation.setParams({ type: 'claim' }),
  };
  return { goBack, canExit, onwards };
}
