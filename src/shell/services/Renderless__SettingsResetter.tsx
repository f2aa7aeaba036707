import { useEffect } from 'react';

import { debugKeys, System } from '@/core/slices/system';
import { store } from '@/core/store/store';

/** Switches off what a test build may have left on: guides that show at every press; draws nothing. */
export function Renderless__SettingsResetter() {
  useEffect(() => {
    for (const key of Object.values(debugKeys)) store.dispatch(System.updateSettings(key, false));
  }, []);
  return null;
}
