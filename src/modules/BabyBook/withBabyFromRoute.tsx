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
 * Selects the baby in the route param `babyToken` before the screen opens, for example after a press on a notification.
 */
export function withBabyFromRoute<ScreenProps extends PropsWithBaby>(Screen: ComponentType<ScreenProps>) {
  return function ScreenWithBaby(props: ScreenProps) {
    const defaultBabyToken = useDefaultBabyToken();
    const requestedToken = props.route.params?.babyToken || defaultBabyToken;
    const { isUnknown, isOtherBabySelected } = useSelectBaby(requestedToken);
    const [hasOpened, setHasOpened] = useState(!isOtherBabySelected);
    if (requestedToken && isUnknown) return <UnknownBabyScreen token={requestedToken} />;
    // Open the screen when `useSelectBaby` has selected the requested baby. If the user then selects another baby, the
    // screen stays open.
    if (!isOtherBabySelected && !hasOpened) setHasOpened(true);
    return hasOpened && <Screen {...props} />;
  };
}

/** Until a baby is selected, the default is the first baby, as on the Home screen. */
function useDefaultBabyToken(): string | undefined {
  const { selectedBaby } = useSelectedBaby();
  const [firstBaby] = useBabies().babies;
  const [hasSelection, setHasSelection] = useState(!!selectedBaby);
  if (selectedBaby && !hasSelection) setHasSelection(true);
  return hasSelection ? undefined : firstBaby?.token;
}

/**
 * Selects the requested baby each time the screen gains focus. `isUnknown` is true if the app has no data about this
 * baby.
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
  // `useBabies` can leave out the selected baby, but the app has the data of this baby, too.
  const hasData = !!babyId || isSelected;
  const isUnknown = !!requestedToken && !hasData;

  // When the screen gains focus, select the requested baby, because another screen can have selected another baby.
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (babyId && isFocused) selectBaby(babyId);
  }, [babyId, isFocused]);

  // When the user selects another baby on this screen, clear the route param `babyToken`. Otherwise, a later
  // notification with the same `babyToken` wouldn't select its baby.
  useLayoutEffect(() => {
    if (!isFocused || !isOtherBabySelected) return;
    // `isOtherBabySelected` is outdated if the effect above has just selected the requested baby.
    const isOtherBabyStillSelected = !isSelectedBaby(babyToken ?? '');
    if (isOtherBabyStillSelected) navigation.setParams({ babyToken: undefined } as never);
  }, [isFocused, isOtherBabySelected, babyToken, navigation]);

  return { isUnknown, isOtherBabySelected };
}
