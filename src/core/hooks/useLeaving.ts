import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { useInFront } from './useInFront';

/** Goes back as soon as the screen is in front with nothing to show any more. */
export function useLeaving(isEmpty: boolean) {
  const navigation = useNavigation();
  const isDue = useInFront() && isEmpty;
  useEffect(() => {
    if (isDue) navigation.goBack();
  }, [isDue, navigation]);
}
