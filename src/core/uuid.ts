import { getRandomValues } from '@/platform/device/random';

/** A new random identifier (version 4). */
export function uuid(): string {
  // The ready-made function of browsers exists on secure pages only; random bytes are there everywhere.
  const bytes = getRandomValues(new Uint8Array(16));
  bytes[6] = ((bytes[6] as number) & 0x0f) | 0x40;
  bytes[8] = ((bytes[8] as number) & 0x3f) | 0x80;
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
