/** Takes a screenshot of a view. Returns a "data:" URL in a browser, and the path of a file on a phone. */
export async function captureView(view: unknown): Promise<string> {
  const { default: html2canvas } = await import('html2canvas-pro');
  const canvas = await html2canvas(view as HTMLElement, { useCORS: true, logging: false });
  return canvas.toDataURL();
}
