import { useEffect } from 'react';

import { debugKeys, shouldShow as hasGuideCheckbox, System } from '@/core/slices/system';
import { store } from '@/core/store/store';

/**
 * In test builds, testers can check a box in the profile to see guides every time that otherwise appear only once. This
 * component saves whether the build has this checkbox. Other builds also turn the setting off, because a test build may
 * have left it on. Renders nothing.
 */
export function Renderless__SettingsResetter() {
  useEffect(() => {
    store.dispatch(System.updateSettings(debugKeys.shouldShowModalButton, hasGuideCheckbox));
    if (!hasGuideCheckbox) store.dispatch(System.updateSettings(debugKeys.shouldAlwaysShowModal, false));
  }, []);
  return null;
}
