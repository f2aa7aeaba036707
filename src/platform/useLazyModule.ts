import { useEffect, useEffectEvent, useState } from 'react';

/** Heavy code, once it has come. `load` stands outside the component. */
export function useLazyModule<Code>(load: () => Promise<Code>, onError?: (failure: unknown) => void): Code | undefined {
  const [code, setCode] = useState<Code>();
  const fail = useEffectEvent((failure: unknown) => onError?.(failure));
  useEffect(() => {
    let isWanted = true;
    load().then(
      (loaded) => isWanted && setCode(() => loaded),
      (failure) => isWanted && fail(failure),
    );
    return () => {
      isWanted = false;
    };
  }, [load]);
  return code;
}
