import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Receives the result of a selector: a screen on which the patient selects something, such as a city. Open the selector
 * with the params that this hook returns. The selector then sets its result as the route param `paramName` of this
 * screen, and the hook calls `onResult`. `paramName` can be any name that no other param of this screen has:
 *
 * `const selectorParams = useReturnTarget<ItemResult<City>>('city', ({ value }) => setCity(value[0]));`
 * `navigation.navigate(ScreenNames.ItemSelector, { ...selectorParams, dataType: 'CitiesAndProvinces' });`
 */
export function useReturnTarget<Result>(paramName: string, onResult: (result: Result) => void) {
  const navigation = useNavigation();
  const route = useRoute();
  const routeParams = route.params as Record<string, Result | undefined> | undefined;
  const result = routeParams?.[paramName];

  const handleResult = useEffectEvent((newResult: Result) => {
    navigation.setParams({ [paramName]: undefined } as never);
    onResult(newResult);
  });
  useEffect(() => {
    if (result) handleResult(result);
  }, [result]);

  return { __sourceRequest: paramName, prevState: { key: route.key, name: route.name } };
}
