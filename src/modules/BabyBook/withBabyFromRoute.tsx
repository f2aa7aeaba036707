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
 * notification, that baby is selected before the screen opens. If the app doesn't know the baby, the screen stays
 * closed, so it never shows another baby instead.
 */
export function withBabyFromRoute<ScreenProps extends PropsWithBaby>(Screen: ComponentType<ScreenProps>) {
  return function ScreenWithBaby(props: ScreenProps) {
    const defaultBabyToken = useDefaultBabyToken();
    const babyToken = props.route.params?.babyToken || defaultBabyToken;
    const { isSwitching, isUnknown } = useSelectBaby(babyToken);
    const [hasOpened, setHasOpened] = useState(!isSwitching);
    if (babyToken && isUnknown) return <UnknownBabyScreen token={babyToken} />;
    // Once the screen has opened, it stays mounted while the parent switches to another baby.
    if (!hasOpened && !isSwitching) setHasOpened(true);
    return hasOpened && <Screen {...props} />;
  };
}

/** Returns the first baby's token if no baby has been selected yet. The Home screen also shows the first baby then. */
function useDefaultBabyToken(): string | undefined {
  const { selectedBaby } = useSelectedBaby();
  const [firstBaby] = useBabies().babies;
  const [hasSelection, setHasSelection] = useState(!!selectedBaby);
  if (selectedBaby && !hasSelection) setHasSelection(true);
  return hasSelection ? undefined : firstBaby?.token;
}

/**
 * Selects the baby each time the screen gains focus. `isSwitching` is true while another baby is still selected.
 * `isUnknown` is true if the baby is not in the store.
 */
function useSelectBaby(requestedToken?: string) {
  const navigation = useNavigation();
  const { selectedBabyToken } = useSelectedBaby();
  const baby = useBabies().babiesObj[requestedToken ?? ''];
  const babyId = baby?.id;
  // The baby's token differs from the requested token if the clinic has merged two patient records.
  const babyToken = baby?.token ?? requestedToken;

  // When the screen regains focus, the baby is selected again, because another screen may have selected another one.
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (babyId && isFocused) selectBaby(babyId);
  }, [babyId, isFocused]);

  // When the parent selects another baby on this screen, clear the route param. Otherwise the next notification for the
  // previous baby wouldn't change the param, and that baby wouldn't be selected.
  const isOtherBabySelected = babyToken !== selectedBabyToken;
  const isSwitching = !!babyId && isOtherBabySelected;
  useLayoutEffect(() => {
    if (!isFocused || !isSwitching) return;
    // The effect above may have just selected the baby, which this render doesn't know yet.
    const isSelectedInStore = isSelectedBaby(babyToken ?? '');
    if (!isSelectedInStore) navigation.setParams({ babyToken: undefined } as never);
  }, [isFocused, isSwitching, babyToken, navigation]);

  return { isSwitching, isUnknown: !babyId && isOtherBabySelected };
}
