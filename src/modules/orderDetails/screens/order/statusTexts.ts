/*
 * Turns the state of an order into the title and subtitle at the top of its screen. The switch
 * works with the effective status, which is derived from the whole order, and not with the plain
 * status field. Orders with cash still due take their subtitle from the messaging texts. Statuses
 * that don't return inside the switch share the closing text, which sends the patient to the
 * pharmacist.
 */
import { formatPrice } from '@/core/money';
import { isCashDue, OrderTexts } from '@/modules/messaging/order/texts';
import { type OrderStatus, statusCodes } from '@/modules/orders/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getEffectiveStatus, getStatusInfo } from '@/modules/orders/status/stages';

/**
 * The keys also form the type `PendingKey`, so adding or renaming one changes what callers may
 * pass.
 */
const pendingOrderStatusSubtitles = {
  PENDING_WITHIN_OPERATION_HOURS:
    'Hold on tight! A pharmacist will be assigned to your order within 10 to 15 minutes...',
  PENDING_OUTSIDE_OPERATION_HOURS_WEEKDAYS:
    'Hold on tight! A pharmacist will be assigned to your order within an hour...',
  PENDING_OUTSIDE_OPERATION_HOURS: 'Our pharmacists will review your inquiry as soon as operations resume.',
  PENDING_ONE_HOUR_LESS_OPERATION_HOURS: 'Hold on tight! A pharmacist will be assigned to your order.',
};

export type PendingKey = keyof typeof pendingOrderStatusSubtitles;
type StatusText = { title: string; subtitle: string };

const cancelledTitle = 'Your order has been cancelled';
const askPharmacist = 'Please message our Pharmacist for more details.';

/**
 * `pendingKey` matters only while the order is pending. The default text promises no waiting time,
 * so it suits callers that don't know the opening hours.
 */
export function OrderText(
  order: OrderRecord,
  pendingKey: PendingKey = 'PENDING_ONE_HOUR_LESS_OPERATION_HOURS',
): StatusText {
  const { amount, cancelreason } = order;
  // The cast lets the compiler check that the cases are complete. It checks nothing at runtime, so
  // a number outside the type can still get here.
  const status = getEffectiveStatus(order) as OrderStatus;
  switch (status) {
    case statusCodes.PENDING:
      return { title: 'We have received your order', subtitle: pendingOrderStatusSubtitles[pendingKey] };
    case statusCodes.PROCESSING:
    case statusCodes.PHARMACIST_ASSIGNED:
    case statusCodes.FOR_FOLLOW_UP:
      return {
        title: 'We are now processing your order',
        subtitle:
          'Our pharmacist is now checking the availability of your orders and will send the bill shortly. For any concerns, message our pharmacist.',
      };
    case statusCodes.AWAITING_PAYMENT:
      return {
        title: 'Please pay for your order',
        subtitle: `Your order total is ${formatPrice(amount)}. Our pharmacist will be happy to assist you with any questions or concerns.`,
      };
    // The other subtitle says that the payment has been received, which would be wrong while the
    // cash is still due.
    case statusCodes.CONFIRMED:
      return {
        title: 'Your order is confirmed',
        subtitle: isCashDue(order)
          ? OrderTexts.unpaid_cod(order).plain
          : 'Your payment has been received. Our team is working hard to prepare your order for delivery.',
      };
    // Cash matters here too: a patient who still has to pay must not read that the rider needs no
    // money.
    case statusCodes.DELIVERING:
      return {
        title: 'Your order is now on its way to you!',
        subtitle: isCashDue(order)
          ? OrderTexts.shipped(order).plain
          : 'All fees have been paid, no need to pay the rider. Press the “Track My Order” button for real-time updates!',
      };
    case statusCodes.FULFILLED:
      return {
        title: 'Your order has been delivered',
        subtitle: 'Thank you for choosing us. We look forward to serving you again soon!',
      };
    // `||` also replaces an empty reason with the label of the status. A given reason such as
    // "None left." yields "Reason: None left.".
    case statusCodes.CANCELLED:
    case statusCodes.CONTACT_CANECLLATION:
    case statusCodes.OUTOFSTOCK:
    case statusCodes.FAILED_TO_CONTACT:
      return { title: cancelledTitle, subtitle: `Reason: ${cancelreason || getStatusInfo(order)?.label}` };
    // This has a case of its own because its fallback is a fixed text and not the status label.
    case statusCodes.FAILED_TO_PAY:
      return { title: cancelledTitle, subtitle: `Reason: ${cancelreason || 'No Payment Received'}` };
    case statusCodes.FAILED_PAYMENT:
      return {
        title: cancelledTitle,
        subtitle: 'As no payment was received as of this time, we are cancelling this order.',
      };
    case statusCodes.AREA_NOT_SERVICEABLE:
    case statusCodes.FAILED_DELIVERY:
    case statusCodes.PROC_FAILED_DELIVERY:
      return { title: 'Delivery for your order has failed.', subtitle: askPharmacist };
    // These statuses are listed so that the check in the default branch compiles. They leave the
    // switch for the closing text.
    case statusCodes.EXPIRED:
    case statusCodes.FAILED:
      break;
    // Compilation fails here if `OrderStatus` gains a code without a case. At runtime the line
    // does nothing, and an unknown status such as 55 continues to the closing text.
    default:
      status satisfies never;
  }
  return {
    title: askPharmacist,
    subtitle: 'We are unable to provide you accurate information about the status of your order.',
  };
}
