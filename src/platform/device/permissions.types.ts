export type Permission = 'camera' | 'microphone' | 'photos' | 'bluetooth' | 'notifications' | 'phoneState' | 'tracking';

/**
 * - limited: The app can only read some of the photos.
 * - denied: The app can still ask the user for the permission.
 * - blocked: The user can only grant the permission in the phone's settings.
 */
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';
