import type { ReactNode } from 'react';

import { shortPesos } from '@/core/money';
import { Language } from '@/texts/Language';

import { type Ended, type OrderStatus, statusCodes as s } from '../constants';
import { PaymentLink } from '../PaymentLink';
import { isOwnPharmacy } from '../partners/constants';
import type { OrderRecord } from '../replies';
import { statusOf } from './stages';

type Order = Pick<OrderRecord, 'partnercode' | 'status' | 'paymentstatus' | 'ordertype' | 'amount' | 'paymentlink'>;

/** The sentence that tells what happens next with a medicine order. */
export function getStatusText({ partnercode, amount, paymentlink, ...order }: Order, hasSaxenda = false): ReactNode {
  const isOwn = isOwnPharmacy(partnercode);
  const status = statusOf(order) as OrderStatus | undefined;
  switch (status) {
    case s.PENDING:
    case s.FOR_FOLLOW_UP:
      return Language.get(isOwn ? 'txt211' : 'txt122');
    case s.AWAITING_PAYMENT:
      return isOwn
        ? Language.get('txt196', {
            strings: [paymentlink],
            numbers: [amount ? shortPesos(amount) : '--'],
            functions: { $1: PaymentLink(paymentlink) },
          })
        : Language.get('txt122');
    case s.PROC_FAILED_DELIVERY:
      return Language.get('txt230');
    case s.PROCESSING:
    case s.DELIVERING:
      return Language.get(hasSaxenda ? 'txt1433' : isOwn ? 'txt208' : 'txt230');
    case s.PHARMACIST_ASSIGNED:
    case s.CONFIRMED:
    case s.FULFILLED:
      break;
    default:
      status satisfies Ended<OrderStatus> | undefined;
  }
  return Language.get(hasSaxenda ? 'txt1433' : 'txt230');
}
