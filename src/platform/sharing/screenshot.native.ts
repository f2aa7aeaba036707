let lastScreenshot: string | undefined;

/**
 * Takes a screenshot of a view and returns the path of the file. Only the next call deletes the file, because another
 * app may still be reading it. On Android, the screenshot doesn't contain images of `expo-image`. Use React Native's
 * `Image`.
 */
export async function captureView(view: unknown): Promise<string> {
  const { captureRef, releaseCapture } = await import('react-native-view-shot');
  if (lastScreenshot) releaseCapture(lastScreenshot);
  lastScreenshot = await captureRef(view as number);
  return lastScreenshot;
}
