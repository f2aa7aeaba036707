import { useEffect } from 'react';

import { debugKeys, System, shouldShow } from '@/core/slices/system';
import { store } from '@/core/store/store';

/** Offers testers what this build does, and switches off what another build may have left on; draws nothing. */
export function Renderless__SettingsResetter() {
  useEffect(() => {
    store.dispatch(System.updateSettings(debugKeys.shouldShowModalButton, shouldShow));
    if (!shouldShow) store.dispatch(System.updateSettings(debugKeys.shouldAlwaysShowModal, false));
  }, []);
  return null;
}
