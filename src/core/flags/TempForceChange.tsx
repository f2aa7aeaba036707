import { createContext, type ReactNode, useCallback, useMemo, useState } from 'react';

/**
 * Counts how often the flags were loaded from the flag service. Call `inc` after each load: `FeatureFlagsCache` then
 * saves the loaded flags in the app.
 */
export const ForceChange = createContext({ count: 0, inc: () => {} });

export function TempForceChange({ children }: { children: ReactNode }) {
  const [count, setCount] = useState(0);
  const inc = useCallback(() => setCount((previousCount) => previousCount + 1), []);
  const value = useMemo(() => ({ count, inc }), [count, inc]);
  return <ForceChange value={value}>{children}</ForceChange>;
}
