import { statusCodes as s } from '@/modules/orders/constants';
import { isOwnPharmacy, PartnerCodes } from '@/modules/orders/partners/constants';
import { Language } from '@/texts/Language';

import { getMessageText } from '../bubbles/parts';
import { type ChatItem, getMessageType, isFromPatient } from '../chatItem';
import { OrderSenderValue } from '../constants';
import { valueOrJson } from '../schemas';
import { getNotSentText, hasFailedToSend } from '../sendingStatus';
import { hasChat } from './hasChat';
import { orderSummarySchema, paymentSchema, reminderSchema } from './messageSchemas';
import { getStatusMessageType, type StatusMessageType } from './statusMessage';
import { getOrderedItems, summaryIntro } from './summary';
import {
  ExpressTexts,
  formatAmount,
  HomeServiceTexts,
  isDeliveryPartner,
  OrderTexts,
  type Payment,
  processingText,
  unknownPaymentText,
} from './texts';

/** Nothing for a kind that has no words of its own. */
type Preview = (kind: string | undefined, payload: Payment) => string | undefined;

/** One line of the inbox for the newest message of an order's chat. */
export function lastOrderMessageText({ partnercode = '', _message }: { partnercode?: string; _message?: ChatItem }) {
  if (!hasChat({ partnercode })) return '';
  const said = _message && orderMessageText(partnercode, _message);
  if (partnercode === PartnerCodes.vxhomeservicelabs) return said || Language.get('txt815');
  return said || (!_message || isOwnPharmacy(partnercode) ? Language.get('txt198__stringOnly') : '');
}

/** What a screen reader tells of a message that arrives: what was ordered, and no web address letter by letter. */
export function getAnnouncedOrderText(partnercode: string, message: ChatItem): string | undefined {
  const summary = message.type === 'ordersummary' && valueOrJson(orderSummarySchema)(message.msg);
  const ordered = summary && getOrderedItems(summary).map(({ name }) => name);
  if (ordered) return `${summaryIntro} ${ordered.join(', ')}`;
  return orderMessageText(partnercode, message)?.replace(/https?:\S+/g, '');
}

/** Nothing for a message without words of its own. */
function orderMessageText(partnercode: string, message: ChatItem): string | undefined {
  if (hasFailedToSend(message)) return getNotSentText(message);
  const isPharmacy = isOwnPharmacy(partnercode);
  const { uploadid, sender, msg } = message;
  if (uploadid) {
    if (sender === OrderSenderValue.patient || isFromPatient(message)) return 'You sent a file';
    return isPharmacy ? 'Pharmacist sent a file' : 'Sent a file';
  }

  const kind = getMessageType(message);
  const payload = valueOrJson(paymentSchema)(msg);
  if (kind === 'msg') return getMessageText(message);
  if (isPharmacy) return payload && pharmacyPreview(kind, payload);
  const isAtHome = partnercode === PartnerCodes.vxhomeservicelabs;
  return payload && (isAtHome ? getHomeServiceLastMessageText : getHPExpressLastMessageText)(kind, payload);
}

const pharmacyPreview: Preview = (kind, payload) => {
  if (kind === 'orderstatus') return statusPreviews[getStatusMessageType(payload)](payload);
  return kind === 'paymentdetails' ? paymentPreview(payload) : undefined;
};

const unknownStatus = () => 'Unable to show status. Please message our Pharmacist here for more';

const statusPreviews: Record<StatusMessageType, (payment: Payment) => string> = {
  followUp: () => 'Your order is now For Follow-up.',
  assigned: ({ assigneduserid: name }) =>
    `Hi, I'm ${name || 'the pharmacist'} and I will be assisting you with your order today.`,
  processed: () => processingText,
  payment: paymentPreview,
  paid: () => Language.get('txt173__stringOnly'),
  shipped: (payment) => OrderTexts.shipped(payment).plain,
  delivered: () => Language.get('txt226__stringOnly'),
  cancelled: (payment) => OrderTexts.cancelled(payment).plain,
  expired: (payment) => OrderTexts.cancelled(payment).plain,
  neverPaid: unknownStatus,
  failed: () => Language.get('txt246'),
  unknown: unknownStatus,
};

function paymentPreview(payment: Payment): string {
  const { paymenttype, paymentlink = '' } = payment;
  const amount = formatAmount(payment);
  if (paymenttype === 'cod') return OrderTexts.unpaid_cod(payment).plain;
  if (paymenttype === 'paymentlink') return `Please pay ₱${amount} through the following link: ${paymentlink}`;
  if (paymenttype !== 'gcash' && paymenttype !== 'paymaya') return unknownPaymentText;
  const text = isDeliveryPartner(payment) ? 'txt248' : paymentlink ? 'txt360' : 'txt199';
  return Language.get(`${text}__stringOnly`, { numbers: [amount], strings: [paymentlink] });
}

function bookingUpdate(kind?: string): string | undefined {
  if (kind === 'staffdetails') return Language.get('txt841');
  if (kind === 'ordersendcontactdetails') return Language.get('txt843__stringOnly');
  return kind === 'ordersendpatientdetails' ? Language.get('txt844__stringOnly') : undefined;
}

const getHomeServiceLastMessageText: Preview = (kind, payload) => {
  if (kind === 'orderconfirmedmessage') return HomeServiceTexts.confirmed(payload).plain;
  if (kind === 'orderhomeservicereminder') return HomeServiceTexts.reminder(reminderSchema(payload) ?? {}).plain;
  return kind === 'paymentdetails' ? HomeServiceTexts.paymentRequest(payload).plain : bookingUpdate(kind);
};

const getHPExpressLastMessageText: Preview = (kind, payload) => {
  if (kind === 'orderstatus')
    return payload.orderstatus === s.CONFIRMED ? ExpressTexts.confirmed(payload).plain : unknownPaymentText;
  return kind === 'paymentdetails' ? ExpressTexts.paymentRequest(payload).plain : bookingUpdate(kind);
};
