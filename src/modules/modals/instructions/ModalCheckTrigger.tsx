import { useNavigation } from '@react-navigation/native';
import { cloneElement, type ReactElement } from 'react';

import { debugKeys } from '@/core/slices/system';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getFinalKey, ScreenName } from './constants';
import type { GuideParams } from './types';

type Props = {
  /** Which guide, and what it needs to go on by itself. Without one the child is left alone. */
  guide?: GuideParams;
  shouldAlwaysShow?: boolean;
  /** Called before the guide opens. */
  preOnPress?: () => void;
  children: ReactElement<{ onPress?: () => void }>;
};

/** Until a guide was finished or skipped, a press of the child opens that guide instead. */
export function ModalCheckTrigger({ guide, shouldAlwaysShow, preOnPress, children }: Props) {
  const navigation = useNavigation();
  const key = guide?.__modifierKey;
  const isDue = useAppSelector(
    ({ System: { settings } }) =>
      !!key && (settings[getFinalKey(key)] == null || settings[debugKeys.shouldAlwaysShowModal] === true),
  );
  if (!guide || !(isDue || shouldAlwaysShow)) return children;
  return cloneElement(children, {
    onPress() {
      preOnPress?.();
      navigation.navigate(ScreenName, guide);
    },
  });
}
