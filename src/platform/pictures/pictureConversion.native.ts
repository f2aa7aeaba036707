const quality = 0.8;

/** A new JPEG file of the picture, with no side longer than this. Rejects where the picture can't be read. */
export async function toJpeg(uri: string, longestSide: number): Promise<{ uri: string; name: string }> {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const work = ImageManipulator.manipulate(uri);
  const { width, height } = await work.renderAsync();
  if (Math.max(width, height) > longestSide) {
    work.resize(width > height ? { width: longestSide } : { height: longestSide });
  }
  const picture = await work.renderAsync();
  const saved = await picture.saveAsync({ format: SaveFormat.JPEG, compress: quality });
  return { uri: saved.uri, name: saved.uri.slice(saved.uri.lastIndexOf('/') + 1) };
}
