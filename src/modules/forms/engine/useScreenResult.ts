import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useRef } from 'react';

import { getScreenResultHandler } from '../itemTypes';
import type { ItemResult } from '../types';
import type { Engine } from './createEngine';

/**
 * Some items open another screen, for example to select a city. That screen returns its result in a route param of the
 * form. This hook passes the result to the item, and returns a function that removes the result from the route params.
 */
export function useScreenResult({ sourceRequest, getFormData, setValue: createSetter }: Engine, targetData: string) {
  const navigation = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);
  const params = route?.params as Record<string, ItemResult | undefined> | undefined;
  const result = params?.[sourceRequest()];

  const clearResult = () => {
    if (result) navigation?.setParams({ [sourceRequest()]: undefined });
  };
  const handleResult = useEffectEvent((newResult: ItemResult) => {
    const formData = getFormData();
    const item = formData[newResult.fieldName ?? ''];
    const hasSameTarget = newResult.targetData === targetData;
    if (!item || !hasSameTarget) return;
    const handleScreenResult = getScreenResultHandler(item);
    // `setItem` writes to the item that has requested the result. With `createSetter`, the handler can also write to
    // other items of the form.
    const setItem = createSetter(targetData, item.id);
    const isResultAccepted = handleScreenResult?.(setItem, newResult, item, createSetter, formData);
    if (isResultAccepted) clearResult();
  });

  // Ignore a result that was already in the route params when the form mounted. No item of this form has requested that
  // result.
  const previousResultRef = useRef(result);
  useEffect(() => {
    if (result && result !== previousResultRef.current) handleResult(result);
    previousResultRef.current = result;
  }, [result]);

  return clearResult;
}
