const quality = 0.8;

/** A new JPEG file of the picture, with no side longer than this. Rejects where the picture can't be read. */
export async function toJpeg(uri: string, longestSide: number): Promise<{ uri: string; name: string }> {
  const picture = await createImageBitmap(await (await fetch(uri)).blob());
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height));
  const canvas = new OffscreenCanvas(Math.ceil(picture.width * scale), Math.ceil(picture.height * scale));
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The browser cannot draw');
  // What is transparent would turn black.
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height);
  picture.close();
  const converted = URL.createObjectURL(await canvas.convertToBlob({ type: 'image/jpeg', quality }));
  return { uri: converted, name: `${converted.split('/').at(-1)}.jpg` };
}
