import { getCameraAndMicPermissions, getCameraAndMicPermissionsStatusBool } from './permissions';

type BrowserOptions = { statuses: Record<string, string>; doesUserAccept: boolean };

/** Mocks the browser's permissions. Returns a list of the devices for which the user is asked. */
function mockBrowserPermissions({ statuses, doesUserAccept }: BrowserOptions) {
  const requestedDevices: string[] = [];
  const getUserMedia = async (constraints: MediaStreamConstraints) => {
    const device = constraints.video ? 'camera' : 'microphone';
    requestedDevices.push(device);
    statuses[device] = doesUserAccept ? 'granted' : 'denied';
    if (!doesUserAccept) throw new DOMException('refused', 'NotAllowedError');
    return { getTracks: () => [] };
  };
  const query = async ({ name }: { name: string }) => ({ state: statuses[name] });
  Object.defineProperties(navigator, {
    mediaDevices: { value: { getUserMedia }, configurable: true },
    permissions: { value: { query }, configurable: true },
  });
  return requestedDevices;
}

it('requests only the missing permission', async () => {
  const requestedDevices = mockBrowserPermissions({
    statuses: { camera: 'granted', microphone: 'prompt' },
    doesUserAccept: true,
  });
  expect(await getCameraAndMicPermissionsStatusBool()).toBe(false);
  expect(await getCameraAndMicPermissions()).toEqual({ cameraStatus: 'granted', micStatus: 'granted' });
  expect(requestedDevices).toEqual(['microphone']);
  expect(await getCameraAndMicPermissionsStatusBool()).toBe(true);
});

it('rejects with both statuses if the user denies one permission', async () => {
  mockBrowserPermissions({ statuses: { camera: 'prompt', microphone: 'granted' }, doesUserAccept: false });
  await expect(getCameraAndMicPermissions()).rejects.toEqual({ cameraStatus: 'blocked', micStatus: 'granted' });
});
