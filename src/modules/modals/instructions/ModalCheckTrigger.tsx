import { useNavigation } from '@react-navigation/native';
import { cloneElement, type ReactElement } from 'react';

import { debugKeys } from '@/core/slices/system';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getFinalKey, ScreenName } from './constants';
import type { GuideParams } from './types';

type Props = {
  /** The route params of the guide. Without a guide, the button works as usual. */
  guide?: GuideParams;
  /** Opens the guide even if the patient has already seen it. */
  shouldAlwaysShow?: boolean;
  /** Called before the guide opens. */
  preOnPress?: () => void;
  /** The button of the feature that the guide explains. */
  children: ReactElement<{ onPress?: () => void }>;
};

/**
 * Makes a button open a guide instead of its feature, until the patient has finished or skipped that guide. The guide
 * then opens the feature itself.
 */
export function ModalCheckTrigger({ guide, shouldAlwaysShow, preOnPress, children: button }: Props) {
  const navigation = useNavigation();
  const guideKey = guide?.__modifierKey;
  const isGuideDue = useAppSelector(({ System: { settings } }) => {
    if (!guideKey) return false;
    const hasSeenGuide = settings[getFinalKey(guideKey)] != null;
    const areGuidesAlwaysShown = settings[debugKeys.shouldAlwaysShowModal] === true;
    return !hasSeenGuide || areGuidesAlwaysShown;
  });

  const shouldOpenGuide = isGuideDue || shouldAlwaysShow;
  if (!guide || !shouldOpenGuide) return button;
  return cloneElement(button, {
    onPress() {
      preOnPress?.();
      navigation.navigate(ScreenName, guide);
    },
  });
}
