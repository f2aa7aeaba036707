/*
 * Picks the sentence that tells a patient what comes next for a medicine order. The raw order
 * first goes through `getEffectiveStatus`, so payment can change which branch applies, and the
 * switch then chooses a text ID by status, pharmacy and `hasSaxenda`. Most branches give plain
 * text; an unpaid bill at the own pharmacy also gets an amount and a link.
 */
import type { ReactNode } from 'react';

import { formatShortPesos } from '@/core/money';
import { Language } from '@/texts/Language';

import { type CancelledStatus, type OrderStatus, statusCodes } from '../constants';
import { PaymentLink } from '../PaymentLink';
import { isTessalinePharmacy } from '../partners/constants';
import type { OrderRecord } from '../schemas';
import { getEffectiveStatus } from './stages';

type Order = Pick<OrderRecord, 'partnercode' | 'status' | 'paymentstatus' | 'ordertype' | 'amount' | 'paymentlink'>;

const textIDs = {
  pharmacyWillConfirm: 'txt211',
  partnerWillSendMessage: 'txt122',
  payNow: 'txt196',
  pharmacistsCanHelp: 'txt208',
  nurseWillExplainInjection: 'txt1433',
  seeYouAgain: 'txt230',
} as const;

/**
 * Explains the next step of a medicine order on the screen `OrderDetailsV3`. `OrderScreen` shows `OrderText` instead.
 * `hasSaxenda` is for orders of the weight-management programme.
 */
export function getStatusText({ partnercode, amount, paymentlink, ...order }: Order, hasSaxenda = false): ReactNode {
  const isFromOwnPharmacy = isTessalinePharmacy(partnercode);
  // A paid order in PROCESSING becomes CONFIRMED here and so gets the closing text, unless its
  // type is diagnostics. The cast hides codes that the app doesn't know; at run time they reach
  // `default`.
  const effectiveStatus = getEffectiveStatus(order) as OrderStatus | undefined;
  const closingTextID = hasSaxenda ? textIDs.nurseWillExplainInjection : textIDs.seeYouAgain;
  switch (effectiveStatus) {
    case statusCodes.PENDING:
    case statusCodes.FOR_FOLLOW_UP:
      return Language.get(isFromOwnPharmacy ? textIDs.pharmacyWillConfirm : textIDs.partnerWillSendMessage);
    case statusCodes.AWAITING_PAYMENT:
      if (!isFromOwnPharmacy) return Language.get(textIDs.partnerWillSendMessage);
      // The amount falls back to "--" when it is missing or 0, so the patient never reads a price
      // of zero. An amount of 1500 shows as ₱1500.
      return Language.get(textIDs.payNow, {
        strings: [paymentlink],
        numbers: [amount ? formatShortPesos(amount) : '--'],
        functions: { $1: PaymentLink(paymentlink) },
      });
    // `hasSaxenda` is ignored here: the nurse's explanation is not announced after a failed
    // delivery.
    case statusCodes.PROC_FAILED_DELIVERY:
      return Language.get(textIDs.seeYouAgain);
    case statusCodes.PROCESSING:
    case statusCodes.DELIVERING:
      if (hasSaxenda) return Language.get(textIDs.nurseWillExplainInjection);
      return Language.get(isFromOwnPharmacy ? textIDs.pharmacistsCanHelp : textIDs.seeYouAgain);
    case statusCodes.PHARMACIST_ASSIGNED:
    case statusCodes.CONFIRMED:
    case statusCodes.FULFILLED:
      return Language.get(closingTextID);
    default:
      // Only cancelled orders are left. This line doesn't compile if another status code has no `case`.
      effectiveStatus satisfies CancelledStatus<OrderStatus> | undefined;
      return Language.get(closingTextID);
  }
}
