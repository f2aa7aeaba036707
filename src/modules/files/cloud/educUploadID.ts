/** Creates the upload id of an educational material. With a `fileKey`, creates the upload id of one of its files. */
export const educUploadIDCreator = (materialId: string, fileKey?: string): string =>
  fileKey ? `${materialId}:${fileKey}` : materialId;

/** Splits an upload id at its first colon. The file key is the name of a file, so it can contain more colons. */
export function educUploadIDSeparator(uploadid = ''): [materialId: string, fileKey?: string] {
  const colonIndex = uploadid.indexOf(':');
  return colonIndex < 0 ? [uploadid] : [uploadid.slice(0, colonIndex), uploadid.slice(colonIndex + 1)];
}
