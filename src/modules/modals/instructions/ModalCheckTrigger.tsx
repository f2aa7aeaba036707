import { useNavigation } from '@react-navigation/native';
import { cloneElement, type ReactElement } from 'react';

import { debugKeys } from '@/core/slices/system';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getFinalKey, ScreenName } from './constants';
import type { GuideParams } from './types';

type Props = {
  children: ReactElement<{ onPress?: () => void }>;
  /** The route params of the guide. Without them, the button never opens a guide. */
  guide?: GuideParams;
  /** Opens the guide even if the patient has already seen it. */
  shouldAlwaysShow?: boolean;
  /** Called before the guide opens. */
  preOnPress?: () => void;
};

/**
 * Adds a guide to the button of a feature. At first, the button opens the guide, which then opens the feature. Once the
 * patient has finished or skipped the guide, the button opens the feature directly.
 */
export function ModalCheckTrigger({ guide, shouldAlwaysShow, preOnPress, children: button }: Props) {
  const navigation = useNavigation();
  const guideKey = guide?.__modifierKey;
  const hasNewGuide = useAppSelector(({ System: { settings } }) => {
    if (!guideKey) return false;
    if (settings[debugKeys.shouldAlwaysShowModal] === true) return true;
    const finishedAt = settings[getFinalKey(guideKey)];
    return finishedAt == null;
  });

  const guideToOpen = hasNewGuide || shouldAlwaysShow ? guide : undefined;
  if (!guideToOpen) return button;
  return cloneElement(button, {
    // The guide itself opens the feature after its last page, so the button's own `onPress` isn't needed.
    onPress() {
      preOnPress?.();
      navigation.navigate(ScreenName, guideToOpen);
    },
  });
}
