import { createContext, type ReactNode, useCallback, useMemo, useState } from 'react';

/** Counts the loads of the remote flags; each one more makes them be copied once more. */
export const ForceChange = createContext({ count: 0, inc: () => {} });

export function TempForceChange({ children }: { children: ReactNode }) {
  const [count, setCount] = useState(0);
  const inc = useCallback(() => setCount((before) => before + 1), []);
  const value = useMemo(() => ({ count, inc }), [count, inc]);
  return <ForceChange value={value}>{children}</ForceChange>;
}
