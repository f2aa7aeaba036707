import { statusCodes } from '@/modules/orders/constants';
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

/** Returns the text for a message whose `msg` is an object. Returns `undefined` if there is no text for its type. */
type StructuredMessageText = (messageType: string | undefined, payment: Payment) => string | undefined;

/** Returns the text that the inbox shows for the newest message of an order's chat. */
export function lastOrderMessageText({ partnercode = '', _message }: { partnercode?: string; _message?: ChatItem }) {
  if (!hasChat({ partnercode })) return '';
  const messageText = _message && getOrderMessageText(partnercode, _message);
  if (messageText) return messageText;
  if (partnercode === PartnerCodes.vxhomeservicelabs) return Language.get('txt815');
  const canShowGreeting = !_message || isOwnPharmacy(partnercode);
  return canShowGreeting ? Language.get('txt198__stringOnly') : '';
}

/**
 * Returns the text that a screen reader announces for a new message. An order summary is announced with its items, and URLs
 * are removed because the screen reader would spell them.
 */
export function getAnnouncedOrderText(partnercode: string, message: ChatItem): string | undefined {
  const summary = message.type === 'ordersummary' ? valueOrJson(orderSummarySchema)(message.msg) : undefined;
  if (summary) {
    const itemNames = getOrderedItems(summary).map(({ name }) => name);
    return `${summaryIntro} ${itemNames.join(', ')}`;
  }
  return getOrderMessageText(partnercode, message)?.replace(/https?:\S+/g, '');
}

function getOrderMessageText(partnercode: string, message: ChatItem): string | undefined {
  if (hasFailedToSend(message)) return getNotSentText(message);
  if (message.uploadid) return getFileText(partnercode, message);
  const messageType = getMessageType(message);
  if (messageType === 'msg') return getMessageText(message);

  const payment = valueOrJson(paymentSchema)(message.msg);
  if (!payment) return undefined;
  if (isOwnPharmacy(partnercode)) return getPharmacyMessageText(messageType, payment);
  const isHomeService = partnercode === PartnerCodes.vxhomeservicelabs;
  const getText = isHomeService ? getHomeServiceLastMessageText : getHPExpressLastMessageText;
  return getText(messageType, payment);
}

function getFileText(partnercode: string, message: ChatItem): string {
  const hasPatientSent = message.sender === OrderSenderValue.patient || isFromPatient(message);
  if (hasPatientSent) return 'You sent a file';
  return isOwnPharmacy(partnercode) ? 'Pharmacist sent a file' : 'Sent a file';
}

const getPharmacyMessageText: StructuredMessageText = (messageType, payment) => {
  if (messageType === 'paymentdetails') return getPaymentRequestText(payment);
  if (messageType !== 'orderstatus') return undefined;
  const getStatusText = statusTexts[getStatusMessageType(payment)];
  return getStatusText(payment);
};

const getUnknownStatusText = () => 'Unable to show status. Please message our Pharmacist here for more';

const statusTexts: Record<StatusMessageType, (payment: Payment) => string> = {
  followUp: () => 'Your order is now For Follow-up.',
  pharmacistAssigned: ({ assigneduserid: name }) =>
    `Hi, I'm ${name || 'the pharmacist'} and I will be assisting you with your order today.`,
  processing: () => processingText,
  paymentRequest: getPaymentRequestText,
  paid: () => Language.get('txt173__stringOnly'),
  shipped: (payment) => OrderTexts.shipped(payment).plain,
  delivered: () => Language.get('txt226__stringOnly'),
  cancelled: (payment) => OrderTexts.cancelled(payment).plain,
  expired: (payment) => OrderTexts.cancelled(payment).plain,
  neverPaid: getUnknownStatusText,
  failed: () => Language.get('txt246'),
  unknown: getUnknownStatusText,
};

function getPaymentRequestText(payment: Payment): string {
  const { paymenttype, paymentlink = '' } = payment;
  const amount = formatAmount(payment);
  if (paymenttype === 'cod') return OrderTexts.unpaid_cod(payment).plain;
  if (paymenttype === 'paymentlink') return `Please pay ₱${amount} through the following link: ${paymentlink}`;
  if (paymenttype !== 'gcash' && paymenttype !== 'paymaya') return unknownPaymentText;

  const textArgs = { numbers: [amount], strings: [paymentlink] };
  if (isDeliveryPartner(payment)) return Language.get('txt248__stringOnly', textArgs);
  return Language.get(paymentlink ? 'txt360__stringOnly' : 'txt199__stringOnly', textArgs);
}

/** Returns the text for the message types that all laboratory bookings have in common. */
function getBookingUpdateText(messageType?: string): string | undefined {
  if (messageType === 'staffdetails') return Language.get('txt841');
  if (messageType === 'ordersendcontactdetails') return Language.get('txt843__stringOnly');
  return messageType === 'ordersendpatientdetails' ? Language.get('txt844__stringOnly') : undefined;
}

const getHomeServiceLastMessageText: StructuredMessageText = (messageType, payment) => {
  if (messageType === 'orderconfirmedmessage') return HomeServiceTexts.confirmed(payment).plain;
  if (messageType === 'orderhomeservicereminder') {
    const reminder = reminderSchema(payment) ?? {};
    return HomeServiceTexts.reminder(reminder).plain;
  }
  if (messageType === 'paymentdetails') return HomeServiceTexts.paymentRequest(payment).plain;
  return getBookingUpdateText(messageType);
};

const getHPExpressLastMessageText: StructuredMessageText = (messageType, payment) => {
  if (messageType === 'orderstatus') {
    const isConfirmed = payment.orderstatus === statusCodes.CONFIRMED;
    return isConfirmed ? ExpressTexts.confirmed(payment).plain : unknownPaymentText;
  }
  if (messageType === 'paymentdetails') return ExpressTexts.paymentRequest(payment).plain;
  return getBookingUpdateText(messageType);
};
