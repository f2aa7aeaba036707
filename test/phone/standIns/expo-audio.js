jest.mock('expo-audio', () => {
  const player = { play() {}, pause() {}, remove() {} };
  return { createAudioPlayer: () => player, setAudioModeAsync: async () => {} };
});
