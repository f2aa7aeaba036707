import { supportedCpuArchitectures } from 'expo-device';
import { NativeModules } from 'react-native';

/** Its native code exists for ARM only. */
export const isZoomAllowed = (): boolean =>
  !supportedCpuArchitectures?.some((name) => name.includes('x86')) && Boolean(NativeModules.RNZoomVideoSdk);

/** The package fails as it loads where its native part is missing. */
export const loadZoom = (): typeof import('@zoom/react-native-videosdk') => require('@zoom/react-native-videosdk');
