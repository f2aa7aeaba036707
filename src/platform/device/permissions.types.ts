export type Permission = 'camera' | 'microphone' | 'photos' | 'bluetooth' | 'notifications' | 'phoneState' | 'tracking';

/** limited: some photos only. denied: may still be asked. blocked: only the phone's settings can change it. */
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';
