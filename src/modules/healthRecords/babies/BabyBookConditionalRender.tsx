import type { ReactNode } from 'react';

import { useBabies } from './useBabies';

/** Draws its content only for the token of a baby. */
export function BabyBookConditionalRender({ token, children }: { token?: string; children: ReactNode }) {
  const { babiesObj } = useBabies();
  return token && babiesObj[token] ? children : null;
}
