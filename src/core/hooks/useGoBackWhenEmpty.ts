import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { useIsFocused } from './useIsFocused';

/** Goes back as soon as the screen is in front with nothing to show any more. */
export function useGoBackWhenEmpty(isEmpty: boolean) {
  const navigation = useNavigation();
  const isDue = useIsFocused() && isEmpty;
  useEffect(() => {
    if (isDue) navigation.goBack();
  }, [isDue, navigation]);
}
