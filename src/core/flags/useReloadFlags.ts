import { GrowthBookContext } from '@growthbook/growthbook-react';
import { useCallback, useContext } from 'react';

import { loadFlags } from './loadFlags';
import { ForceChange } from './TempForceChange';

/** Asks the flag service anew; settles when the flags are up to date, or when it doesn't answer. */
export function useReloadFlags(): () => Promise<void> {
  const { growthbook: client } = useContext(GrowthBookContext);
  const { inc } = useContext(ForceChange);
  return useCallback(async () => {
    if (client) await loadFlags(client).then(inc, () => {});
  }, [client, inc]);
}
