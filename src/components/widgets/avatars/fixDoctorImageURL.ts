import { settings } from '@/core/config';

/** Returns the full URL of a picture. For some pictures, the back end only returns the path on the file server. */
export function fixDoctorImageURL(urlOrPath?: string | null): string | null {
  if (!urlOrPath) return null;
  if (urlOrPath.startsWith('http')) return urlOrPath;
  const path = urlOrPath.replace(/^\//, '');
  return settings.filesURL + path;
}
