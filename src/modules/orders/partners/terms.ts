import { Platform } from 'react-native';

import type { ByPartner } from './constants';

/** On Android, the PDF is opened by its URL. The build copies the file into the native assets. */
const medexTerms: string | number =
  Platform.OS === 'android'
    ? 'bundle-assets://medicinedelivery/medex_tc.pdf'
    : require('@/assets/medicinedelivery/medex_tc.pdf');

/** The terms of the delivery partners. The PDF files are part of the app. @unused */
export const TCPDFs: ByPartner<string | number> = { medex: medexTerms, medex_live: medexTerms };
