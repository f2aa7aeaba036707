import { CommonActions, useNavigation } from '@react-navigation/native';

/**
 * Returns a function that closes a web page and returns to the screen `backTo`. That screen keeps its route params and
 * its input. Without `backTo`, returns to the previous screen.
 */
export function useLeavePage(backTo?: string) {
  const navigation = useNavigation();
  return () => {
    if (backTo) navigation.dispatch(CommonActions.navigate(backTo, undefined, { pop: true, merge: true }));
    else navigation.goBack();
  };
}
