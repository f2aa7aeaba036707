import { showAlert } from '@/platform/device/alert';
import { systemName } from '@/platform/device/device';
import { openSettings } from '@/platform/device/permissions';
import { requestPositionPermission } from '@/platform/map/position';

/**
 * Returns whether the app is allowed to read the phone's precise position. If necessary, first asks the patient for the
 * permission. If the location services of the phone are turned off, shows how to turn them on.
 */
export async function hasLocationPermission(): Promise<boolean> {
  const permission = await requestPositionPermission();
  // On Android, the patient only sees the error message of the map screen.
  if (systemName === 'ios' && permission === 'denied') showAlert('Location permission denied');
  if (permission === 'disabled') {
    showAlert('Turn on Location Services to determine your location.', '', [
      { text: 'Go to Settings', onPress: () => void openPhoneSettings() },
      { text: "Don't Use Location", style: 'cancel' },
    ]);
  }
  return permission === 'granted';
}

const openPhoneSettings = () => openSettings().catch(() => showAlert('Unable to open settings'));
