jest.mock('expo-video', () => {
  const player = { status: 'readyToPlay', addListener: () => ({ remove() {} }) };
  return { useVideoPlayer: () => player, VideoView: 'VideoView' };
});
