import { useEffect, useState } from 'react';

import { logCrash } from '@/core/logging/logging';

import { LOGCRASH_TAGS } from '../../components/code/constants';
import { Modifiers } from './modifiers';
import type { OTPParams, PendingCode } from './modifiers/BaseModifier';

const findPending = (params: OTPParams) => (Modifiers[params.type ?? 'default'] ?? Modifiers.default)(params);

/** The code that the screen was opened for; undefined, and reported, when its flow left nothing behind. */
export function usePendingCode(params: OTPParams): PendingCode | undefined {
  const [found] = useState(() => findPending(params));
  const missing = 'missing' in found ? found.missing : undefined;

  useEffect(() => {
    if (missing) logCrash(LOGCRASH_TAGS.errorScreen, missing)();
  }, [missing]);

  return 'missing' in found ? undefined : found;
}
