import { openStorage } from '@/platform/storage';

/** Texts that stay on the device whatever happens to the store, a sign-out too. */
export const storage = openStorage('device');
