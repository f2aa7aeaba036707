import { systemName } from '@/platform/device/device';
import { toFileURL } from '@/platform/files/fileURL';

import { extensionExtractor } from '../extensions';

export const getNameFromURI = (address?: string, info?: { name?: string | null; filename?: string | null }): string =>
  info?.name || info?.filename || address?.split('/').at(-1) || '';

/** A path as an address that a picture, a player or a PDF view takes. */
export const urlResolver = (path: string): string => (systemName === 'ios' ? path : toFileURL(path));

/** An iPhone's photo under the address by which it can be read. @unused */
export function uriFix(name: string, address: string): string {
  if (systemName !== 'ios' || !address.startsWith('ph://')) return address;
  const extension = extensionExtractor(name);
  return `assets-library://asset/asset.${extension}?id=${address.split('/')[2]}&ext=${extension}`;
}
