import { showAlert } from '@/platform/device/alert';
import { systemName } from '@/platform/device/device';
import { openSettings } from '@/platform/device/permissions';
import { requestPositionPermission } from '@/platform/map/position';

/** Whether the app may read the precise position; asks for it where it can. */
export async function hasLocationPermission(): Promise<boolean> {
  const answer = await requestPositionPermission();
  if (systemName === 'ios' && answer === 'denied') showAlert('Location permission denied');
  if (answer === 'disabled') {
    showAlert('Turn on Location Services to determine your location.', '', [
      { text: 'Go to Settings', onPress: () => void openSettings().catch(() => showAlert('Unable to open settings')) },
      { text: "Don't Use Location", style: 'cancel' },
    ]);
  }
  return answer === 'granted';
}
