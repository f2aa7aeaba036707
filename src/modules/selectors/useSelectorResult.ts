import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Receives the results of a selector. `paramName` is the name of the route param in which the selector returns its
 * result to this screen. The hook calls `onResult` once for each result. The hook returns the params with which the
 * selector has to be opened:
 *
 * `const selectorParams = useSelectorResult<ItemResult<City>>('city', ({ value }) => setCity(value[0]));`
 * `navigation.navigate(ScreenNames.ItemSelector, { ...selectorParams, dataType: 'CitiesAndProvinces' });`
 */
export function useSelectorResult<Result>(paramName: string, onResult: (result: Result) => void) {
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
