import { getCameraAndMicPermissions, getCameraAndMicPermissionsStatusBool } from './permissions';

/** A browser that has decided on each device, or asks the person, who then agrees or not. */
function browserWith(states: Record<string, string>, agrees = true) {
  const asked: string[] = [];
  const getUserMedia = async (wanted: MediaStreamConstraints) => {
    const device = wanted.video ? 'camera' : 'microphone';
    asked.push(device);
    states[device] = agrees ? 'granted' : 'denied';
    if (!agrees) throw new DOMException('refused', 'NotAllowedError');
    return { getTracks: () => [] };
  };
  const query = async ({ name }: { name: string }) => ({ state: states[name] });
  Object.defineProperties(navigator, {
    mediaDevices: { value: { getUserMedia }, configurable: true },
    permissions: { value: { query }, configurable: true },
  });
  return asked;
}

it('asks only for what is missing, and is content when the person agrees', async () => {
  const asked = browserWith({ camera: 'granted', microphone: 'prompt' });
  expect(await getCameraAndMicPermissionsStatusBool()).toBe(false);
  expect(await getCameraAndMicPermissions()).toEqual({ cameraStatus: 'granted', micStatus: 'granted' });
  expect(asked).toEqual(['microphone']);
  expect(await getCameraAndMicPermissionsStatusBool()).toBe(true);
});

it('rejects with both statuses when one is refused', async () => {
  browserWith({ camera: 'prompt', microphone: 'granted' }, false);
  await expect(getCameraAndMicPermissions()).rejects.toEqual({ cameraStatus: 'blocked', micStatus: 'granted' });
});
