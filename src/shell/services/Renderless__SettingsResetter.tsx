import { useEffect } from 'react';

import { debugKeys, shouldShow as hasGuideCheckbox, System } from '@/core/slices/system';
import { store } from '@/core/store/store';

/**
 * Test builds have a checkbox in the profile that shows one-time guides every time. Other builds turn this setting off,
 * because an earlier test build may have left it on. Renders nothing.
 */
export function Renderless__SettingsResetter() {
  useEffect(() => {
    store.dispatch(System.updateSettings(debugKeys.shouldShowModalButton, hasGuideCheckbox));
    if (!hasGuideCheckbox) store.dispatch(System.updateSettings(debugKeys.shouldAlwaysShowModal, false));
  }, []);
  return null;
}
