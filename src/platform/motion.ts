import { Platform } from 'react-native';

/**
 * The `useNativeDriver` option for animations of opacity and transforms. Browsers have no native driver, and would log
 * a warning.
 */
export const useNativeDriver = Platform.OS !== 'web';
