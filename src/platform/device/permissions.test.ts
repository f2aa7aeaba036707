import { checkPermission, requestPermission } from './permissions';

const stopTrack = jest.fn();

type Browser = { state: string; choice: 'allow' | 'deny' };

/** `choice` is what the user chooses if the browser asks. Returns the function that opens the camera. */
function mockBrowser({ state, choice }: Browser) {
  const getUserMedia = jest.fn(async () => {
    if (choice === 'deny') throw new Error('NotAllowedError');
    return { getTracks: () => [{ stop: stopTrack }] };
  });
  Object.assign(navigator, { permissions: { query: async () => ({ state }) }, mediaDevices: { getUserMedia } });
  return getUserMedia;
}

it.each([
  { state: 'granted', choice: 'deny', checked: 'granted', requested: 'granted', promptCount: 0 },
  { state: 'denied', choice: 'allow', checked: 'blocked', requested: 'blocked', promptCount: 0 },
  { state: 'prompt', choice: 'allow', checked: 'denied', requested: 'granted', promptCount: 1 },
  { state: 'prompt', choice: 'deny', checked: 'denied', requested: 'denied', promptCount: 1 },
] as const)('returns "$requested" for the state "$state" if the user would $choice the camera', async (testCase) => {
  const getUserMedia = mockBrowser(testCase);

  expect(await checkPermission('camera')).toBe(testCase.checked);
  expect(getUserMedia).not.toHaveBeenCalled();
  expect(await requestPermission('camera')).toBe(testCase.requested);
  expect(getUserMedia).toHaveBeenCalledTimes(testCase.promptCount);
  // The camera must not stay on.
  expect(stopTrack).toHaveBeenCalledTimes(testCase.requested === 'granted' ? testCase.promptCount : 0);
  stopTrack.mockClear();
});

it('always grants access to photos, and has no tracking permission', async () => {
  expect(await checkPermission('photos')).toBe('granted');
  expect(await requestPermission('tracking')).toBe('unavailable');
});
