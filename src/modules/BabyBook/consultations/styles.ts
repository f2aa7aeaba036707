/*
 * Holds the shared look of consultation cards: the outlined frame, plus pairs of background and
 * text colors for vaccines and diagnoses.
 */
import { Theme } from '@/components/theme/Theme';

import { paleViolet } from '../vaccines/constants';

export const outlinedCard = {
  borderWidth: 1,
  borderColor: Theme.Colors.brand.lighter,
  borderRadius: 10,
  backgroundColor: 'white',
} as const;

export const vaccineColors = { backgroundColor: paleViolet, textColor: '#474583' };
export const diagnosisColors = { backgroundColor: '#EDF5FE', textColor: '#024879' };
export const diagnosisIconColor = '#6DC3FF';
