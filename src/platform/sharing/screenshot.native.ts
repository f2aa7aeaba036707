let lastScreenshot: string | undefined;

/**
 * Takes a screenshot of a view and returns the path of the file. The file exists until the next call, because another
 * app may still be reading it. On Android, images of `expo-image` are missing in the screenshot. Use React Native's
 * `Image`.
 */
export async function captureView(view: unknown): Promise<string> {
  const { captureRef, releaseCapture } = await import('react-native-view-shot');
  if (lastScreenshot) releaseCapture(lastScreenshot);
  lastScreenshot = await captureRef(view as number);
  return lastScreenshot;
}
