const jpegQuality = 0.8;

/**
 * Converts the picture to a new JPEG file, whose sides have at most `longestSide` pixels. Rejects if the picture can't
 * be read.
 */
export async function toJpeg(uri: string, longestSide: number): Promise<{ uri: string; name: string }> {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  // Make the picture smaller while it is decoded. At full size, a photo would fill a cheap phone's memory.
  const manipulation = ImageManipulator.manipulate(uri, { maxWidth: longestSide, maxHeight: longestSide });
  const picture = await manipulation.renderAsync();
  const jpeg = await picture.saveAsync({ format: SaveFormat.JPEG, compress: jpegQuality });
  return { uri: jpeg.uri, name: jpeg.uri.slice(jpeg.uri.lastIndexOf('/') + 1) };
}
