import type { TextTable } from '../TextTable';

export const orders = {
  txt1160: 'NOTE: Not all test and blood works can be immediately serviceable due to 12 hour fasting required.',
  txt1161: 'CONFIRM DATE',
} satisfies TextTable;
