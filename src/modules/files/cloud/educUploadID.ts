/** The upload id of an educational material, or of one of its files. */
export const educUploadIDCreator = (material: string, key?: string): string => (key ? `${material}:${key}` : material);

/** A key is a file's name, which may hold colons of its own. */
export function educUploadIDSeparator(uploadid = ''): [material: string, key?: string] {
  const colon = uploadid.indexOf(':');
  return colon < 0 ? [uploadid] : [uploadid.slice(0, colon), uploadid.slice(colon + 1)];
}
