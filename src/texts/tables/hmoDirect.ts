/*
 * English wording for three keys that `cebuano` holds too, so renaming one concerns both tables.
 */
import type { TextTable } from '../TextTable';

export const hmoDirect = {
  HMODirect_Selection_1: 'What area of medical care are you seeking today?',
  HMODirect_Selection_2: 'Apologies, there are no services available to you at the moment.',
  HMODirect_Selection_UnavailableHeader: 'Currently Unavailable',
} satisfies TextTable;
