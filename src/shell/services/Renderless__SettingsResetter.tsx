import { useEffect } from 'react';

import { debugKeys, shouldShow as hasTestSetting, System } from '@/core/slices/system';
import { store } from '@/core/store/store';

/**
 * Saves whether this build has the test setting that shows one-time guides every time. If it doesn't, this also
 * switches the setting off, because a test build may have left it on. Renders nothing.
 */
export function Renderless__SettingsResetter() {
  useEffect(() => {
    store.dispatch(System.updateSettings(debugKeys.shouldShowModalButton, hasTestSetting));
    if (!hasTestSetting) store.dispatch(System.updateSettings(debugKeys.shouldAlwaysShowModal, false));
  }, []);
  return null;
}
