import { useNavigation } from '@react-navigation/native';
import { type ComponentType, useEffect, useLayoutEffect, useState } from 'react';

import { isSelectedBaby, selectBaby } from '@/modules/healthRecords/babies/selection';
import { useBabies } from '@/modules/healthRecords/babies/useBabies';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';

import type { NamesBaby } from './routeNames';

type Props = { route: { params?: NamesBaby } };

/** A screen of the selected baby. The one that a link, a notification or a visit names is selected before it opens. */
export function ofNamedBaby<Own extends Props>(Screen: ComponentType<Own>) {
  return function OfNamedBaby(props: Own) {
    const isSwitching = useNamedBaby(props.route.params?.babyToken);
    const [isOpen, setOpen] = useState(!isSwitching);
    if (!isOpen && !isSwitching) setOpen(true);
    return isOpen && <Screen {...props} />;
  };
}

/** True until the named baby is selected. */
function useNamedBaby(babyToken?: string): boolean {
  const navigation = useNavigation();
  const { selectedBabyToken } = useSelectedBaby();
  const id = useBabies().babiesObj[babyToken ?? '']?.id;

  useLayoutEffect(() => {
    if (id) selectBaby(id);
  }, [id]);

  // Once the parent has chosen another baby, the next notification for the named one has to count as new.
  const isOther = !!id && babyToken !== selectedBabyToken;
  useEffect(() => {
    if (isOther && !isSelectedBaby(babyToken ?? '')) navigation.setParams({ babyToken: undefined } as never);
  }, [isOther, babyToken, navigation]);

  return isOther;
}
