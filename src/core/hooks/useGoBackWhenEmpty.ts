import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { useIsFocused } from './useIsFocused';

/** Closes a screen that has nothing left to show, as soon as the screen is focused. */
export function useGoBackWhenEmpty(isEmpty: boolean) {
  const navigation = useNavigation();
  const shouldGoBack = useIsFocused() && isEmpty;
  useEffect(() => {
    if (shouldGoBack) navigation.goBack();
  }, [shouldGoBack, navigation]);
}
