/** Creates the upload id of an educational material or, with a `fileKey`, of one of its files. */
export const educUploadIDCreator = (materialId: string, fileKey?: string): string =>
  fileKey ? `${materialId}:${fileKey}` : materialId;

/** Splits at the first colon, because the file key is a file name and can contain more colons. */
export function educUploadIDSeparator(uploadid = ''): [materialId: string, fileKey?: string] {
  const colonIndex = uploadid.indexOf(':');
  return colonIndex < 0 ? [uploadid] : [uploadid.slice(0, colonIndex), uploadid.slice(colonIndex + 1)];
}
