/** Gets the upload id from the file name in a signed URL: "ab12.pdf" for both "17_ab12.pdf" and "ab12.pdf". */
export function getUploadId(signedUrl: string): string {
  const fileName = /\/([^/?#]+)(?=[?#]|$)/.exec(signedUrl)?.[1] ?? '';
  return fileName.split('_')[1] || fileName;
}
