import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useModifier } from '@/core/modifiers/useModifier';

import { LOGCRASH_TAGS } from '../../components/code/constants';
import { Modifiers } from './modifiers';
import type { FoundCode, OTPParams, PendingCode } from './modifiers/BaseModifier';

/** The code that the screen was opened for; undefined, and reported, when its flow left nothing behind. */
export function usePendingCode(params: OTPParams) {
  const { state, modifier } = useModifier<OTPParams, object, FoundCode>({
    table: Modifiers,
    key: params.type,
    params,
    initialState: {},
  });
  const pending = 'submit' in modifier ? (modifier as PendingCode) : undefined;
  const reason = 'missing' in modifier ? modifier.missing : 'OTPType is empty';
  const missing = state.ready && !pending ? reason : undefined;

  useEffect(() => {
    if (missing) logCrash(LOGCRASH_TAGS.errorScreen, missing)();
  }, [missing]);

  return { ready: state.ready, pending };
}
