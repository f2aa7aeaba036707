jest.mock('expo-video', () => {
  const player = { play() {}, pause() {}, addListener: () => ({ remove() {} }) };
  return { useVideoPlayer: () => player, VideoView: require('react-native').View };
});
