/** Matches the last part of the path, before the query or the fragment. */
const fileNamePattern = /\/([^/?#]+)(?=[?#]|$)/;

/** Returns the upload id from the file name in a signed URL: "ab12.pdf" for both "17_ab12.pdf" and "ab12.pdf". */
export function getUploadId(signedUrl: string): string {
  const [, fileName = ''] = fileNamePattern.exec(signedUrl) ?? [];
  const [, nameAfterPrefix] = fileName.split('_');
  return nameAfterPrefix || fileName;
}
