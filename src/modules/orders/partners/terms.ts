import { Platform } from 'react-native';

import type { ByPartner } from './constants';

/** For Android, the build copies the file into the native assets. */
const medexTerms: string | number =
  Platform.OS === 'android'
    ? 'bundle-assets://medicinedelivery/medex_tc.pdf'
    : require('@/assets/medicinedelivery/medex_tc.pdf');

/** The delivery partners' terms as PDF files in the app: a URL on Android, otherwise an asset. @unused */
export const TCPDFs: ByPartner<string | number> = { medex: medexTerms, medex_live: medexTerms };
