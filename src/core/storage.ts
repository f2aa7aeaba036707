import { openStorage } from '@/platform/storage';

/** Strings that stay on the phone when the store is reset, for example after a sign-out. */
export const storage = openStorage('device');
