import { getRandomValues } from '@/platform/device/random';

export function uuid(): string {
  // `crypto.randomUUID` doesn't exist on web pages without https, so build the identifier from random bytes.
  const bytes = getRandomValues(new Uint8Array(16));
  // Set the version and the variant of the identifier.
  bytes[6] = ((bytes[6] as number) & 0x0f) | 0x40;
  bytes[8] = ((bytes[8] as number) & 0x3f) | 0x80;
  const hexDigits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return hexDigits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
