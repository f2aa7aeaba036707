import { Platform } from 'react-native';

/**
 * The `useNativeDriver` option for animations of opacity and transforms. Browsers have no native driver, and React
 * Native for the web logs a warning if the option is true.
 */
export const useNativeDriver = Platform.OS !== 'web';
