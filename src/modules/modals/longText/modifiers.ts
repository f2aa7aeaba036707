/*
 * Connects the key of a form to a function that loads its settings on demand, so importing this
 * table doesn't load the programs or orders modules.
 */
import type { ModifierTable } from '@/core/modifiers/types';

import { ModalKeys } from './constants';
import type { LongTextKey } from './types';

export const Modifiers: ModifierTable<LongTextKey> = {
  [ModalKeys.Quorvela]: () => require('@/modules/programs/modifiers/accessCode').createAccessCodeSettings,
  [ModalKeys.Suggestion]: () => require('@/modules/orders/modifiers/Suggestion').Suggestion,
  [ModalKeys.ReportOrderIssue]: () => require('@/modules/orders/modifiers/ReportOrderIssue').ReportOrderIssue,
};
