import type { ReactNode } from 'react';

import { shortPesos } from '@/core/money';
import { Language } from '@/texts/Language';

import { statusCodes } from '../constants';
import { PaymentLink } from '../PaymentLink';
import { isOwnPharmacy } from '../partners/constants';
import type { OrderRecord } from '../replies';

type Order = Pick<OrderRecord, 'partnercode' | 'status' | 'amount' | 'paymentlink'>;

/** The sentence that tells what happens next with a medicine order. */
export function getStatusText({ partnercode, status, amount, paymentlink }: Order, hasSaxenda = false): ReactNode {
  const isOwn = isOwnPharmacy(partnercode);
  switch (status) {
    case statusCodes.PENDING:
    case statusCodes.FOR_FOLLOW_UP:
      return Language.get(isOwn ? 'txt211' : 'txt122');
    case statusCodes.AWAITING_PAYMENT:
      return isOwn
        ? Language.get('txt196', {
            strings: [paymentlink],
            numbers: [amount ? shortPesos(amount) : '--'],
            functions: { $1: PaymentLink(paymentlink) },
          })
        : Language.get('txt122');
    case statusCodes.PROC_FAILED_DELIVERY:
      return Language.get('txt230');
  }
  if (hasSaxenda) return Language.get('txt1433');
  const isUnderWay = status === statusCodes.PROCESSING || status === statusCodes.DELIVERING;
  return Language.get(isOwn && isUnderWay ? 'txt208' : 'txt230');
}
