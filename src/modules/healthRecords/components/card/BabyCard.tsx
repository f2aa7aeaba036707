import { useNavigation } from '@react-navigation/native';
import { type ComponentRef, type RefObject, useCallback, useEffect, useRef } from 'react';
import { type ScrollView, View } from 'react-native';

import { useTimeout } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { selectBaby } from '../../babies/selection';
import { useBabies, useBabiesRefresh } from '../../babies/useBabies';
import { useSelectedBaby } from '../../babies/useSelectedBaby';
import { BabyBook } from '../../babyBookSlice';

type Props = {
  scrollRef: RefObject<ComponentRef<typeof ScrollView> | null>;
  /** The home route's parameter: the card makes its entrance at the return, and clears it. */
  onboarding?: boolean;
};

const forgetAfter = 5000;

/** The selected baby on the home screen. It also asks which children have a baby book. */
export function BabyCard({ scrollRef, onboarding = false }: Props) {
  const navigation = useNavigation();
  const frame = useRef<ComponentRef<typeof View>>(null);
  const { babiesObj } = useBabies();
  const records = useAppSelector((state) => Object.keys(state.Account.details.validTokenObjectsByToken).join());
  const { isLoaded } = useBabiesRefresh(records);
  const { selectedBaby } = useSelectedBaby();
  const baby = babiesObj[selectedBaby?.id ?? ''];
  const hasCard = Boolean(baby);
  const isStale = isLoaded && !!selectedBaby && !hasCard;
  const shouldAnimate = useIsFocused() && onboarding;
  const endOnboarding = useCallback(() => navigation.setParams({ onboarding: false } as never), [navigation]);

  // The clinic may have merged its record into another one, also while the baby book is open.
  const heirID = baby?.id === selectedBaby?.id ? undefined : baby?.id;
  useEffect(() => {
    if (heirID) selectBaby(heirID);
  }, [heirID]);
  useTimeout(forgetAfter, () => store.dispatch(BabyBook.setSelectedBabyID(null)), isStale);

  useEffect(() => {
    if (!shouldAnimate) return;
    // Without a card no entrance would ever end and free the page.
    if (!hasCard) return endOnboarding();
    const content = scrollRef.current?.getInnerViewRef();
    if (content) frame.current?.measureLayout(content, (_left, top) => scrollRef.current?.scrollTo({ y: top - 16 }));
  }, [shouldAnimate, hasCard, endOnboarding, scrollRef]);

  if (!hasCard) return null;
  const { ProfileCard }: typeof import('./ProfileCard') = require('./ProfileCard');
  return (
    <View ref={frame} collapsable={false}>
      <ProfileCard isWaiting={onboarding} shouldAnimate={shouldAnimate} onAnimationComplete={endOnboarding} />
    </View>
  );
}
