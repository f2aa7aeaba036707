export async function captureView(view: unknown): Promise<string> {
  const { captureRef } = await import('react-native-view-shot');
  return captureRef(view as number);
}
