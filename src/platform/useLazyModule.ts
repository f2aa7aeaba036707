import { useEffect, useEffectEvent, useState } from 'react';

/**
 * Loads a module after the first render. Returns undefined until it has loaded.
 * Declare `load` outside the component: a new function on each render would load the module again.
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
        // The module can be a component. React would call a function that is passed directly to the setter.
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
