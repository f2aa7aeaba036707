import { checkPermission, requestPermission } from './permissions';

const stopTrack = jest.fn();

function browserSays(state: string, answer: 'allow' | 'refuse') {
  const getUserMedia = jest.fn(async () => {
    if (answer === 'refuse') throw new Error('NotAllowedError');
    return { getTracks: () => [{ stop: stopTrack }] };
  });
  Object.assign(navigator, { permissions: { query: async () => ({ state }) }, mediaDevices: { getUserMedia } });
  return getUserMedia;
}

it.each([
  ['granted', 'refuse', 'granted', 'granted', 0],
  ['denied', 'allow', 'blocked', 'blocked', 0],
  ['prompt', 'allow', 'denied', 'granted', 1],
  ['prompt', 'refuse', 'denied', 'denied', 1],
] as const)('camera: %s, and the user would %s', async (state, answer, checked, requested, questions) => {
  const ask = browserSays(state, answer);

  expect(await checkPermission('camera')).toBe(checked);
  expect(ask).not.toHaveBeenCalled();
  expect(await requestPermission('camera')).toBe(requested);
  expect(ask).toHaveBeenCalledTimes(questions);
  // The camera must not stay on after the question.
  expect(stopTrack).toHaveBeenCalledTimes(requested === 'granted' ? questions : 0);
  stopTrack.mockClear();
});

it('needs none for photos, and has no tracking to ask about', async () => {
  expect(await checkPermission('photos')).toBe('granted');
  expect(await requestPermission('tracking')).toBe('unavailable');
});
