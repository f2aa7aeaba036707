import { useEffect } from 'react';

import { debugKeys, shouldShow as hasGuideCheckbox, System } from '@/core/slices/system';
import { store } from '@/core/store/store';

/**
 * In test builds, the profile has a checkbox that shows one-time guides every time. This component saves whether the
 * checkbox exists. In other builds, it also turns the checkbox's setting off, because a test build may have left it on.
 * Renders nothing.
 */
export function Renderless__SettingsResetter() {
  useEffect(() => {
    store.dispatch(System.updateSettings(debugKeys.shouldShowModalButton, hasGuideCheckbox));
    if (!hasGuideCheckbox) store.dispatch(System.updateSettings(debugKeys.shouldAlwaysShowModal, false));
  }, []);
  return null;
}
