/*
 * Wording for the faster home service visit. The fee in txt1158 is fixed text, so callers pass no
 * amount.
 */
import { bold, createRichText } from '../rich';
import type { TextTable } from '../TextTable';

export const orders = {
  txt1158: createRichText(
    'Paragraph1',
    'For just an additional fee of ',
    bold('₱1,500'),
    ' you can book a home service visit within the next 3 days.',
  ),
  txt1160: 'NOTE: Not all test and blood works can be immediately serviceable due to 12 hour fasting required.',
} satisfies TextTable;
