jest.mock('expo-audio', () => {
  const { writePhoneFile } = require('../writePhoneFile');
  const player = { play() {}, pause() {}, remove() {} };
  const recorder = {
    prepareToRecordAsync: async () => void writePhoneFile('cache/Audio/recording-5e.m4a'),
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
