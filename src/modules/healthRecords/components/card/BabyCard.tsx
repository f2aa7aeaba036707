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
  /** True from the first opening of the baby book until the card has appeared with an animation. */
  onboarding?: boolean;
};

/** If the selected baby doesn't have a baby book any more, the app deselects the baby after this time. */
const deselectDelayMs = 5000;
const scrollMargin = 16;

export function BabyCard({ scrollRef, onboarding = false }: Props) {
  const navigation = useNavigation();
  const cardRef = useRef<ComponentRef<typeof View>>(null);
  const { babiesObj } = useBabies();
  const recordTokens = useAppSelector((state) => Object.keys(state.Account.details.validTokenObjectsByToken).join());
  // A new patient record can belong to a baby, so fetch the list of babies again.
  const { isLoaded } = useBabiesRefresh(recordTokens);
  const { selectedBaby } = useSelectedBaby();
  const baby = babiesObj[selectedBaby?.id ?? ''];
  const hasBabyBook = Boolean(baby);
  const hasLostBabyBook = isLoaded && !!selectedBaby && !hasBabyBook;
  const shouldAnimate = useIsFocused() && onboarding;
  const endOnboarding = useCallback(() => navigation.setParams({ onboarding: false } as never), [navigation]);

  // If the clinic has merged the baby's patient record into another record, `babiesObj` returns the baby with a new id.
  const newBabyID = baby?.id === selectedBaby?.id ? undefined : baby?.id;
  useEffect(() => {
    if (newBabyID) selectBaby(newBabyID);
  }, [newBabyID]);
  useTimeout(deselectDelayMs, () => store.dispatch(BabyBook.setSelectedBabyID(null)), hasLostBabyBook);

  useEffect(() => {
    if (!shouldAnimate) return;
    // The home screen can't be scrolled during the onboarding, so end it at once if there is no card to animate.
    if (!hasBabyBook) return endOnboarding();
    const scrollContent = scrollRef.current?.getInnerViewRef();
    if (!scrollContent) return;
    cardRef.current?.measureLayout(scrollContent, (_left, top) =>
      scrollRef.current?.scrollTo({ y: top - scrollMargin }),
    );
  }, [shouldAnimate, hasBabyBook, endOnboarding, scrollRef]);

  if (!hasBabyBook) return null;
  // With `require`, the app loads the code of the card only if there is a baby.
  const { ProfileCard }: typeof import('./ProfileCard') = require('./ProfileCard');
  return (
    <View ref={cardRef} collapsable={false}>
      <ProfileCard isWaiting={onboarding} shouldAnimate={shouldAnimate} onAnimationComplete={endOnboarding} />
    </View>
  );
}
