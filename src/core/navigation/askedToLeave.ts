import { useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { navigationRef } from './references';

/** Asks where something would be lost, and only goes on after a yes. False when there is nothing to ask. */
type Ask = (goOn: () => void) => boolean;

/** By the key of the form's route. */
const asking = new Map<string, Ask>();

/** Has the form on this screen asked too when a link or a notification would close it. */
export function useAskedToLeave(ask: Ask): void {
  const { key } = useRoute();
  const run = useEffectEvent(ask);
  useEffect(() => {
    asking.set(key, (goOn) => run(goOn));
    return () => void asking.delete(key);
  }, [key]);
}

/** Goes on to the route with this name. Where it is open, what lies above it would close. */
export function leaveFor(name: string, goOn: () => void): void {
  const routes = navigationRef.getRootState()?.routes ?? [];
  const target = routes.findLastIndex((route) => route.name === name);
  const closing = target < 0 ? [] : routes.slice(target).reverse();
  if (!closing.some(({ key }) => asking.get(key)?.(goOn))) goOn();
}
