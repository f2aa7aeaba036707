const jpegQuality = 0.8;

/**
 * Converts the picture to a new JPEG file, whose sides have at most `longestSide` pixels. Rejects if the picture can't
 * be read.
 */
export async function toJpeg(uri: string, longestSide: number): Promise<{ uri: string; name: string }> {
  const response = await fetch(uri);
  const picture = await createImageBitmap(await response.blob());
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height));
  const canvas = new OffscreenCanvas(Math.ceil(picture.width * scale), Math.ceil(picture.height * scale));
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The browser cannot draw');
  // A JPEG can't be transparent, so transparent areas would become black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  picture.close();
  const jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality: jpegQuality });
  const jpegURL = URL.createObjectURL(jpeg);
  return { uri: jpegURL, name: `${jpegURL.split('/').at(-1)}.jpg` };
}
