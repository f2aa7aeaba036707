jest.mock('expo-audio', () => {
  const { leaveFile } = require('../leaveFile');
  const player = { play() {}, pause() {}, remove() {} };
  const recorder = {
    prepareToRecordAsync: async () => void leaveFile('cache/Audio/recording-5e.m4a'),
    record() {},
    stop: async () => {},
  };
  return {
    RecordingPresets: {},
    createAudioPlayer: () => player,
    setAudioModeAsync: async () => {},
    useAudioRecorder: () => recorder,
  };
});
