const quality = 0.8;

/** A new JPEG file of the picture, with no side longer than this. Rejects where the picture can't be read. */
export async function toJpeg(uri: string, longestSide: number): Promise<{ uri: string; name: string }> {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  // Made smaller while it is decoded: at its full size, a photo would fill a cheap phone's memory.
  const work = ImageManipulator.manipulate(uri, { maxWidth: longestSide, maxHeight: longestSide });
  const picture = await work.renderAsync();
  const saved = await picture.saveAsync({ format: SaveFormat.JPEG, compress: quality });
  return { uri: saved.uri, name: saved.uri.slice(saved.uri.lastIndexOf('/') + 1) };
}
