import { useEffect, useEffectEvent, useState } from 'react';

/**
 * Loads a module after the first render. Returns undefined until the module has loaded. Declare `load` outside the
 * component, because a new function would load the module again.
 */
export function useLazyModule<Module>(
  load: () => Promise<Module>,
  onError?: (error: unknown) => void,
): Module | undefined {
  const [loadedModule, setLoadedModule] = useState<Module>();
  const handleError = useEffectEvent((error: unknown) => onError?.(error));
  useEffect(() => {
    let isCancelled = false;
    load().then(
      (module) => {
        // Wrap the module in a function. If the module is a component, React would call it as an updater.
        if (!isCancelled) setLoadedModule(() => module);
      },
      (error) => {
        if (!isCancelled) handleError(error);
      },
    );
    return () => {
      isCancelled = true;
    };
  }, [load]);
  return loadedModule;
}
