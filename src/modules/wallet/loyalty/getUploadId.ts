/** The id within the file name of a signed address: "17_ab12.pdf" holds "ab12.pdf". Another name is its own id. */
export function getUploadId(signedAddress: string): string {
  const name = /\/([^/?#]+)(?=[?#]|$)/.exec(signedAddress)?.[1] ?? '';
  return name.split('_')[1] || name;
}
