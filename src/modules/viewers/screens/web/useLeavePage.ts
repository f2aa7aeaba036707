import { CommonActions, useNavigation } from '@react-navigation/native';

/**
 * Returns a function that closes a web page and returns to the screen `backTo`, or to the previous screen. The screen
 * `backTo` keeps its route params and its input.
 */
export function useLeavePage(backTo?: string) {
  const navigation = useNavigation();
  return () => {
    if (backTo) navigation.dispatch(CommonActions.navigate(backTo, undefined, { pop: true, merge: true }));
    else navigation.goBack();
  };
}
