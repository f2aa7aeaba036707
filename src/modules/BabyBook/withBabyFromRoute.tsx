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
 * notification, that baby is selected before the screen opens. If the baby is not in the store, `UnknownBabyScreen`
 * replaces the screen, so that the user never sees another baby's data instead.
 */
export function withBabyFromRoute<ScreenProps extends PropsWithBaby>(Screen: ComponentType<ScreenProps>) {
  return function ScreenWithBaby(props: ScreenProps) {
    const defaultBabyToken = useDefaultBabyToken();
    const babyToken = props.route.params?.babyToken || defaultBabyToken;
    const { isUnselected, isUnknown } = useSelectBaby(babyToken);
    const [hasOpened, setHasOpened] = useState(!isUnselected);
    if (babyToken && isUnknown) return <UnknownBabyScreen token={babyToken} />;
    // Once the screen has opened, it stays mounted while the user switches to another baby.
    if (!hasOpened && !isUnselected) setHasOpened(true);
    return hasOpened && <Screen {...props} />;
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
 * Selects the requested baby each time the screen gains focus. `isUnselected` is true while the store has this baby but
 * another baby is selected. `isUnknown` is true if the store doesn't have this baby.
 */
function useSelectBaby(requestedToken?: string) {
  const navigation = useNavigation();
  const { selectedBabyToken } = useSelectedBaby();
  const requestedBaby = useBabies().babiesObj[requestedToken ?? ''];
  const babyId = requestedBaby?.id;
  // The baby's token differs from the requested token if the clinic has merged two patient records.
  const babyToken = requestedBaby?.token ?? requestedToken;

  const isSelected = babyToken === selectedBabyToken;
  const isUnselected = !!babyId && !isSelected;
  const isUnknown = !!requestedToken && !babyId && !isSelected;

  // When the screen opens or regains focus, select the requested baby, because another screen may have selected a
  // different baby.
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (babyId && isFocused) selectBaby(babyId);
  }, [babyId, isFocused]);

  // When the user selects another baby on this screen, clear the route param. Otherwise a later notification for the
  // requested baby wouldn't change the param, so the app wouldn't select that baby again.
  useLayoutEffect(() => {
    if (!isFocused || !isUnselected) return;
    // The effect above may have just selected the requested baby. `isUnselected` is from before, so check the store.
    const isSelectedNow = isSelectedBaby(babyToken ?? '');
    if (!isSelectedNow) navigation.setParams({ babyToken: undefined } as never);
  }, [isFocused, isUnselected, babyToken, navigation]);

  return { isUnselected, isUnknown };
}
