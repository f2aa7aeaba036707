let latest: string | undefined;

/**
 * A picture of a view as it is drawn. It lasts until the next one: whoever it was shared with may still be reading.
 * Pictures within the view have to be React Native's own: Android can't copy those of expo-image.
 */
export async function captureView(view: unknown): Promise<string> {
  const { captureRef, releaseCapture } = await import('react-native-view-shot');
  if (latest) releaseCapture(latest);
  latest = await captureRef(view as number);
  return latest;
}
