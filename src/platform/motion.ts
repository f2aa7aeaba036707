import { Platform } from 'react-native';

/** For animations of opacity and transforms. A browser has no such driver, and warns when it is asked for. */
export const useNativeDriver = Platform.OS !== 'web';
