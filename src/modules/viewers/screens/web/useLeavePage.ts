import { CommonActions, useNavigation } from '@react-navigation/native';

/** Leaves a web page for the screen that its opener named. That screen keeps its parameters and all that was typed. */
export function useLeavePage(backTo?: string) {
  const navigation = useNavigation();
  return () => {
    if (backTo) navigation.dispatch(CommonActions.navigate(backTo, undefined, { pop: true, merge: true }));
    else navigation.goBack();
  };
}
