import type { ReactNode } from 'react';

import { formatShortPesos } from '@/core/money';
import { Language } from '@/texts/Language';

import { type CancelledStatus, type OrderStatus, statusCodes as s } from '../constants';
import { PaymentLink } from '../PaymentLink';
import { isOwnPharmacy } from '../partners/constants';
import type { OrderRecord } from '../schemas';
import { getEffectiveStatus } from './stages';

type Order = Pick<OrderRecord, 'partnercode' | 'status' | 'paymentstatus' | 'ordertype' | 'amount' | 'paymentlink'>;

/** Explains the next step of a medicine order. */
export function getStatusText({ partnercode, amount, paymentlink, ...order }: Order, hasSaxenda = false): ReactNode {
  const isOwn = isOwnPharmacy(partnercode);
  const status = getEffectiveStatus(order) as OrderStatus | undefined;
  switch (status) {
    case s.PENDING:
    case s.FOR_FOLLOW_UP:
      return Language.get(isOwn ? 'txt211' : 'txt122');
    case s.AWAITING_PAYMENT:
      if (!isOwn) return Language.get('txt122');
      return Language.get('txt196', {
        strings: [paymentlink],
        numbers: [amount ? formatShortPesos(amount) : '--'],
        functions: { $1: PaymentLink(paymentlink) },
      });
    case s.PROC_FAILED_DELIVERY:
      return Language.get('txt230');
    case s.PROCESSING:
    case s.DELIVERING:
      if (hasSaxenda) return Language.get('txt1433');
      return Language.get(isOwn ? 'txt208' : 'txt230');
    case s.PHARMACIST_ASSIGNED:
    case s.CONFIRMED:
    case s.FULFILLED:
      break;
    default:
      status satisfies CancelledStatus<OrderStatus> | undefined;
  }
  return Language.get(hasSaxenda ? 'txt1433' : 'txt230');
}
