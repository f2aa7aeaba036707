import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { Survey } from '@/modules/feedback/schemas';
import { defaultPharmacies, type OrderStatus, statusCodes as s } from '@/modules/orders/constants';
import { PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getOrderStatusIcon } from '@/modules/orders/status/icons';
import {
  checkStatusInCancelledGroup,
  getEffectiveStatus,
  getStatusColour,
  getStatusInfo,
} from '@/modules/orders/status/stages';
import { displayCombinedCode } from '@/modules/wallet/programmes/couponDisplay';

import { StatusLine } from './StatusLine';

type Props = OrderRecord & { survey?: Survey; hide?: boolean; hideTitle?: boolean; showReason?: boolean };

export function OrderNumberStatus({ survey, hide, hideTitle, showReason, ...order }: Props) {
  if (hide) return null;
  const reason = showReason && reasonOf(order);
  return (
    <View style={{ gap: 15 }}>
      <StatusLine icon={getOrderStatusIcon(order)} numbers={hideTitle ? [] : numbersOf(order)} survey={survey}>
        <Text xClass={['Body2', getStatusColour(order)]}>{statusTextOf(order)}</Text>
      </StatusLine>
      {!!reason && <Text xClass="Body1">Cancellation Reason: {reason}</Text>}
    </View>
  );
}

/** Why an order was cancelled, as far as its status tells. */
export const reasonOf = (order: OrderRecord) =>
  checkStatusInCancelledGroup(order.status) ? getStatusInfo(order)?.label : undefined;

function numbersOf({ partnercode, orderrefno, orderid = '', coupons = [] }: OrderRecord): string[] {
  if (partnercode === PartnerCodes.devudor) return coupons.map((coupon) => `Code No. ${displayCombinedCode(coupon)}`);
  return [`${partnercode === PartnerCodes.vxhomeservicelabs ? 'Lab Booking #' : 'Order No. '}${orderrefno || orderid}`];
}

function statusTextOf(order: OrderRecord): string | undefined {
  const { partnercode } = order;
  const status = getEffectiveStatus(order) as OrderStatus | undefined;
  switch (status) {
    case s.PENDING:
    case s.FOR_FOLLOW_UP:
      return 'Pending';
    case s.PROCESSING:
      return 'Processing';
    case s.CONFIRMED:
      return 'Confirmed';
    case s.DELIVERING:
      return 'Shipped';
    case s.FULFILLED:
      return partnercode === PartnerCodes.variro ? 'Completed' : 'Delivered';
    case s.PROC_FAILED_DELIVERY:
      return 'Delivery Failed';
    case s.AWAITING_PAYMENT:
      return 'Waiting for Payment';
    case s.FAILED_TO_CONTACT:
    case s.CANCELLED:
    case s.OUTOFSTOCK:
      return partnercode === defaultPharmacies.medex_live ? 'Cannot be fulfilled by the pharmacy' : 'Cancelled';
    case s.CONTACT_CANECLLATION:
    case s.AREA_NOT_SERVICEABLE:
    case s.FAILED_DELIVERY:
    case s.FAILED_PAYMENT:
    case s.EXPIRED:
      return 'Cancelled';
    case s.PHARMACIST_ASSIGNED:
    case s.FAILED_TO_PAY:
    case s.FAILED:
    case undefined:
      break;
    default:
      status satisfies never;
  }
  return undefined;
}
