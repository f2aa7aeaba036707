/** A picture of a view as it is drawn: a data address here, a file on the phone. */
export async function captureView(view: unknown): Promise<string> {
  const { default: draw } = await import('html2canvas-pro');
  const canvas = await draw(view as HTMLElement, { useCORS: true, logging: false });
  return canvas.toDataURL();
}
