import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { Survey } from '@/modules/feedback/schemas';
import { defaultPharmacies, type OrderStatus, statusCodes } from '@/modules/orders/constants';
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

import { OrderHeader } from './OrderHeader';

type Props = OrderRecord & { survey?: Survey; hide?: boolean; hideTitle?: boolean; showReason?: boolean };

/** For medicine orders and lab requests. */
export function OrderNumberStatus({ survey: ratingSurvey, hide, hideTitle, showReason, ...order }: Props) {
  if (hide) return null;
  const cancellationReason = showReason && getCancellationReasonFromStatus(order);
  return (
    <View style={{ gap: 15 }}>
      <OrderHeader
        icon={getOrderStatusIcon(order)}
        titleLines={hideTitle ? [] : getTitleLines(order)}
        ratingSurvey={ratingSurvey}
      >
        <Text xClass={['Body2', getStatusColour(order)]}>{getStatusName(order)}</Text>
      </OrderHeader>
      {!!cancellationReason && <Text xClass="Body1">Cancellation Reason: {cancellationReason}</Text>}
    </View>
  );
}

export const getCancellationReasonFromStatus = (order: OrderRecord) =>
  checkStatusInCancelledGroup(order.status) ? getStatusInfo(order)?.label : undefined;

function getTitleLines({ partnercode, orderrefno, orderid = '', coupons = [] }: OrderRecord): string[] {
  const isFreeSample = partnercode === PartnerCodes.devudor;
  if (isFreeSample) return coupons.map((coupon) => `Code No. ${displayCombinedCode(coupon)}`);
  const label = partnercode === PartnerCodes.vxhomeservicelabs ? 'Lab Booking #' : 'Order No. ';
  return [label + (orderrefno || orderid)];
}

function getStatusName(order: OrderRecord): string | undefined {
  const { partnercode } = order;
  const status = getEffectiveStatus(order) as OrderStatus | undefined;
  switch (status) {
    case statusCodes.PENDING:
    case statusCodes.FOR_FOLLOW_UP:
      return 'Pending';
    case statusCodes.PROCESSING:
      return 'Processing';
    case statusCodes.CONFIRMED:
      return 'Confirmed';
    case statusCodes.DELIVERING:
      return 'Shipped';
    case statusCodes.FULFILLED:
      return partnercode === PartnerCodes.variro ? 'Completed' : 'Delivered';
    case statusCodes.PROC_FAILED_DELIVERY:
      return 'Delivery Failed';
    case statusCodes.AWAITING_PAYMENT:
      return 'Waiting for Payment';
    case statusCodes.FAILED_TO_CONTACT:
    case statusCodes.CANCELLED:
    case statusCodes.OUTOFSTOCK:
      return partnercode === defaultPharmacies.medex_live ? 'Cannot be fulfilled by the pharmacy' : 'Cancelled';
    case statusCodes.CONTACT_CANECLLATION:
    case statusCodes.AREA_NOT_SERVICEABLE:
    case statusCodes.FAILED_DELIVERY:
    case statusCodes.FAILED_PAYMENT:
    case statusCodes.EXPIRED:
      return 'Cancelled';
    case statusCodes.PHARMACIST_ASSIGNED:
    case statusCodes.FAILED_TO_PAY:
    case statusCodes.FAILED:
    case undefined:
      break;
    default:
      status satisfies never;
  }
  return undefined;
}
