import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useRef } from 'react';

import { screenParamsHandlerOf } from '../itemTypes';
import type { ItemResult } from '../types';
import type { Engine } from './createEngine';

/** Hands what other screens answer to the item that asked. The result clears the answer. */
export function useScreenAnswers({ sourceRequest, getFormData, setValue }: Engine, targetData: string) {
  const navigation = useContext(NavigationContext);
  const params = useContext(NavigationRouteContext)?.params as Record<string, ItemResult | undefined> | undefined;
  const answer = params?.[sourceRequest()];

  const clear = () => {
    if (answer) navigation?.setParams({ [sourceRequest()]: undefined });
  };
  const take = useEffectEvent((given: ItemResult) => {
    const data = getFormData();
    const item = given.targetData === targetData ? data[given.fieldName ?? ''] : undefined;
    if (item && screenParamsHandlerOf(item)?.(setValue(targetData, item.id), given, item, setValue, data)) clear();
  });

  // What lay there before the form was drawn is no answer to its items.
  const seen = useRef(answer);
  useEffect(() => {
    if (answer && answer !== seen.current) take(answer);
    seen.current = answer;
  }, [answer]);

  return clear;
}
