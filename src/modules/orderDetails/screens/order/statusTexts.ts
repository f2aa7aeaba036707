import { formatPrice } from '@/core/money';
import { isCashDue, OrderTexts } from '@/modules/messaging/order/texts';
import { type OrderStatus, statusCodes as s } from '@/modules/orders/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getEffectiveStatus, getStatusInfo } from '@/modules/orders/status/stages';

const pendingOrderStatusSubtitles = {
  PENDING_WITHIN_OPERATION_HOURS:
    'Hold on tight! A pharmacist will be assigned to your order within 10 to 15 minutes...',
  PENDING_OUTSIDE_OPERATION_HOURS_WEEKDAYS:
    'Hold on tight! A pharmacist will be assigned to your order within an hour...',
  PENDING_OUTSIDE_OPERATION_HOURS: 'Our pharmacists will review your inquiry as soon as operations resume.',
  PENDING_ONE_HOUR_LESS_OPERATION_HOURS: 'Hold on tight! A pharmacist will be assigned to your order.',
};

type PendingKey = keyof typeof pendingOrderStatusSubtitles;

const said = (title: string, subtitle: string) => ({ title, subtitle });
const cancelled = 'Your order has been cancelled';
const askPharmacist = 'Please message our Pharmacist for more details.';

export function OrderText(order: OrderRecord, key: PendingKey = 'PENDING_ONE_HOUR_LESS_OPERATION_HOURS') {
  const { amount, cancelreason } = order;
  const status = getEffectiveStatus(order) as OrderStatus;
  switch (status) {
    case s.PENDING:
      return said('We have received your order', pendingOrderStatusSubtitles[key]);
    case s.PROCESSING:
    case s.PHARMACIST_ASSIGNED:
    case s.FOR_FOLLOW_UP:
      return said(
        'We are now processing your order',
        'Our pharmacist is now checking the availability of your orders and will send the bill shortly. For any concerns, message our pharmacist.',
      );
    case s.AWAITING_PAYMENT:
      return said(
        'Please pay for your order',
        `Your order total is ${formatPrice(amount)}. Our pharmacist will be happy to assist you with any questions or concerns.`,
      );
    case s.CONFIRMED:
      return said(
        'Your order is confirmed',
        isCashDue(order)
          ? OrderTexts.unpaid_cod(order).plain
          : 'Your payment has been received. Our team is working hard to prepare your order for delivery.',
      );
    case s.DELIVERING:
      return said(
        'Your order is now on its way to you!',
        isCashDue(order)
          ? OrderTexts.shipped(order).plain
          : 'All fees have been paid, no need to pay the rider. Press the “Track My Order” button for real-time updates!',
      );
    case s.FULFILLED:
      return said(
        'Your order has been delivered',
        'Thank you for choosing us. We look forward to serving you again soon!',
      );
    case s.CANCELLED:
    case s.CONTACT_CANECLLATION:
    case s.OUTOFSTOCK:
    case s.FAILED_TO_CONTACT:
      return said(cancelled, `Reason: ${cancelreason || getStatusInfo(order)?.label}`);
    case s.FAILED_TO_PAY:
      return said(cancelled, `Reason: ${cancelreason || 'No Payment Received'}`);
    case s.FAILED_PAYMENT:
      return said(cancelled, 'As no payment was received as of this time, we are cancelling this order.');
    case s.AREA_NOT_SERVICEABLE:
    case s.FAILED_DELIVERY:
    case s.PROC_FAILED_DELIVERY:
      return said('Delivery for your order has failed.', askPharmacist);
    case s.EXPIRED:
    case s.FAILED:
      break;
    default:
      status satisfies never;
  }
  return said(askPharmacist, 'We are unable to provide you accurate information about the status of your order.');
}
