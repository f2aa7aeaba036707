import { supportedCpuArchitectures } from 'expo-device';
import { NativeModules } from 'react-native';

/**
 * Whether this phone can load Zoom's package. The package has no native code for x86 processors, and builds for Android
 * 8 don't contain it.
 */
export function isZoomAllowed(): boolean {
  const isX86 = supportedCpuArchitectures?.some((architecture) => architecture.includes('x86'));
  return !isX86 && Boolean(NativeModules.RNZoomVideoSdk);
}

/**
 * Zoom's package throws an error on phones where `isZoomAllowed` returns false, so load the package only when needed.
 */
export const loadZoom = (): typeof import('@zoom/react-native-videosdk') => require('@zoom/react-native-videosdk');
