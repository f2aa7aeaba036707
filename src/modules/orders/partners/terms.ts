import { Platform } from 'react-native';

import type { ByPartner } from './constants';

/** Android reads it from the native assets, into which the build copies it. */
const medex: string | number =
  Platform.OS === 'android'
    ? 'bundle-assets://medicinedelivery/medex_tc.pdf'
    : require('@/assets/medicinedelivery/medex_tc.pdf');

/** The terms of delivery partners that come with the app: an address, or on an iPhone the packaged file. @unused */
export const TCPDFs: ByPartner<string | number> = { medex, medex_live: medex };
