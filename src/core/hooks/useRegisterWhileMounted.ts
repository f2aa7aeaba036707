import { useEffect } from 'react';

/** Keeps the value in the set while the component is mounted. The value of the newest component comes last. */
export function useRegisterWhileMounted<Value>(registeredValues: Set<Value>, value: Value): void {
  useEffect(() => {
    registeredValues.add(value);
    return () => void registeredValues.delete(value);
  }, [registeredValues, value]);
}
