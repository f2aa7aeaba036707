import { useNavigation } from '@react-navigation/native';
import { type ComponentType, useLayoutEffect, useState } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { isSelectedBaby, selectBaby } from '@/modules/healthRecords/babies/selection';
import { useBabies } from '@/modules/healthRecords/babies/useBabies';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';

import type { NamesBaby } from './routeNames';
import { UnknownBaby } from './UnknownBaby';

type Props = { route: { params?: NamesBaby } };

/**
 * A screen of the selected baby. The one that a link, a notification or a visit names is selected before it opens, and
 * no other baby ever takes its place.
 */
export function ofNamedBaby<Own extends Props>(Screen: ComponentType<Own>) {
  return function OfNamedBaby(props: Own) {
    const first = useFirstBaby();
    const babyToken = props.route.params?.babyToken || first;
    const { isSwitching, isUnknown } = useNamedBaby(babyToken);
    const [isOpen, setOpen] = useState(!isSwitching);
    if (babyToken && isUnknown) return <UnknownBaby token={babyToken} />;
    if (!isOpen && !isSwitching) setOpen(true);
    return isOpen && <Screen {...props} />;
  };
}

/** As on Home, the first baby counts for a parent who has chosen none yet. */
function useFirstBaby(): string | undefined {
  const { selectedBaby } = useSelectedBaby();
  const [first] = useBabies().babies;
  const [hasChosen, setChosen] = useState(!!selectedBaby);
  if (selectedBaby && !hasChosen) setChosen(true);
  return hasChosen ? undefined : first?.token;
}

/** The baby is switching until the named one is selected. */
function useNamedBaby(namedToken?: string) {
  const navigation = useNavigation();
  const { selectedBabyToken } = useSelectedBaby();
  // The clinic may have merged the named record into another one.
  const { id, token: babyToken = namedToken } = useBabies().babiesObj[namedToken ?? ''] ?? {};

  // Another screen may have chosen another baby meanwhile.
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (id && isFocused) selectBaby(id);
  }, [id, isFocused]);

  // Once the parent has chosen another baby here, the next notification for the named one has to count as new.
  const isOther = babyToken !== selectedBabyToken;
  const isSwitching = !!id && isOther;
  useLayoutEffect(() => {
    if (isFocused && isSwitching && !isSelectedBaby(babyToken ?? ''))
      navigation.setParams({ babyToken: undefined } as never);
  }, [isFocused, isSwitching, babyToken, navigation]);

  return { isSwitching, isUnknown: !id && isOther };
}
