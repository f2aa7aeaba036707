import { supportedCpuArchitectures } from 'expo-device';
import { NativeModules } from 'react-native';

/** Zoom's package has no native code for x86 processors. Builds for Android 8 don't contain the package at all. */
export function isZoomAllowed(): boolean {
  const isX86 = supportedCpuArchitectures?.some((architecture) => architecture.includes('x86'));
  return !isX86 && Boolean(NativeModules.RNZoomVideoSdk);
}

/** Loads the package only when it is needed, because it throws on phones where `isZoomAllowed` returns false. */
export const loadZoom = (): typeof import('@zoom/react-native-videosdk') => require('@zoom/react-native-videosdk');
