import { useNavigation } from '@react-navigation/native';
import { type ComponentType, useLayoutEffect, useState } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { isSelectedBaby, selectBaby } from '@/modules/healthRecords/babies/selection';
import { useBabies } from '@/modules/healthRecords/babies/useBabies';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';

import type { BabyParam } from './routeNames';
import { UnknownBabyScreen } from './UnknownBabyScreen';

type PropsWithBaby = { route: { params?: BabyParam } };

/**
 * Wraps a screen that shows the selected baby. If the route param `babyToken` is set, for example by a link or a
 * notification, selects that baby before the screen opens. If the app has no data about that baby yet, shows
 * `UnknownBabyScreen` instead.
 */
export function withBabyFromRoute<ScreenProps extends PropsWithBaby>(Screen: ComponentType<ScreenProps>) {
  return function ScreenWithBaby(props: ScreenProps) {
    const defaultBabyToken = useDefaultBabyToken();
    const babyToken = props.route.params?.babyToken || defaultBabyToken;
    const { isUnknown, isOtherBabySelected } = useSelectBaby(babyToken);
    // Show nothing until `useSelectBaby` has selected the baby. Later, the user can select another baby on the screen.
    const [canShowScreen, setCanShowScreen] = useState(!isOtherBabySelected);
    if (babyToken && isUnknown) return <UnknownBabyScreen token={babyToken} />;
    if (!isOtherBabySelected && !canShowScreen) setCanShowScreen(true);
    return canShowScreen && <Screen {...props} />;
  };
}

/**
 * Returns the first baby's token if no baby has been selected yet, because the Home screen also shows the first baby.
 */
function useDefaultBabyToken(): string | undefined {
  const { selectedBaby } = useSelectedBaby();
  const [firstBaby] = useBabies().babies;
  const [hasSelection, setHasSelection] = useState(!!selectedBaby);
  if (selectedBaby && !hasSelection) setHasSelection(true);
  return hasSelection ? undefined : firstBaby?.token;
}

/**
 * Selects the requested baby each time the screen gains focus. `isOtherBabySelected` is true while another baby is
 * selected. `isUnknown` is true if the app has no data about the requested baby yet.
 */
function useSelectBaby(requestedToken?: string) {
  const navigation = useNavigation();
  const { selectedBabyToken } = useSelectedBaby();
  const requestedBaby = useBabies().babiesObj[requestedToken ?? ''];
  const babyId = requestedBaby?.id;
  // The baby's token differs from the requested token if the clinic has merged two patient records.
  const babyToken = requestedBaby?.token ?? requestedToken;

  const isSelected = babyToken === selectedBabyToken;
  const isOtherBabySelected = !!babyId && !isSelected;
  // The app has the data of the selected baby, even if `useBabies` doesn't return this baby.
  const isUnknown = !!requestedToken && !babyId && !isSelected;

  // When the screen opens or regains focus, select the requested baby, because another screen may have selected a
  // different baby.
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (babyId && isFocused) selectBaby(babyId);
  }, [babyId, isFocused]);

  // When the user selects another baby on this screen, clear the route param `babyToken`. Otherwise, a later
  // notification with the same `babyToken` wouldn't change the param or select the baby.
  useLayoutEffect(() => {
    if (!isFocused || !isOtherBabySelected) return;
    // The effect above may have selected the requested baby after `isOtherBabySelected` was computed.
    const hasJustBeenSelected = isSelectedBaby(babyToken ?? '');
    if (!hasJustBeenSelected) navigation.setParams({ babyToken: undefined } as never);
  }, [isFocused, isOtherBabySelected, babyToken, navigation]);

  return { isUnknown, isOtherBabySelected };
}
