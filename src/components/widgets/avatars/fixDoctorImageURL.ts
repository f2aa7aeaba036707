import { settings } from '@/core/config';

/** The full address of a picture that the server names by its path on the file server. */
export function fixDoctorImageURL(path?: string | null): string | null {
  if (!path) return null;
  return path.startsWith('http') ? path : settings.filesURL + path.replace(/^\//, '');
}
