import { statusCodes } from '@/modules/orders/constants';
import { isTessalinePharmacy, PartnerCodes } from '@/modules/orders/partners/constants';
import { Language } from '@/texts/Language';

import { getMessageText } from '../bubbles/parts';
import { type ChatItem, getMessageType, isFromPatient } from '../chatItem';
import { OrderSenderValue } from '../constants';
import { objectOrJson } from '../schemas';
import { getNotSentText, hasFailedToSend } from '../sendingStatus';
import { hasChat } from './hasChat';
import { orderSummarySchema, orderUpdateSchema, reminderSchema as parseReminder } from './messageSchemas';
import { getStatusMessageType, type StatusMessageType } from './statusMessage';
import { getOrderedItems, summaryIntro } from './summary';
import {
  ExpressTexts,
  formatAmount,
  HomeServiceTexts,
  isDeliveredByPartner,
  missingPaymentDetailsText,
  OrderTexts,
  type OrderUpdate,
  processingText,
} from './texts';

/** Returns `undefined` if the app has no text for this message type. */
type StructuredMessageText = (messageType: string | undefined, orderUpdate: OrderUpdate) => string | undefined;

const parseOrderSummary = objectOrJson(orderSummarySchema);
const parseOrderUpdate = objectOrJson(orderUpdateSchema);

/** Returns the text that the inbox shows for the newest message of an order's chat. */
export function lastOrderMessageText({ partnercode = '', _message }: { partnercode?: string; _message?: ChatItem }) {
  if (!hasChat({ partnercode })) return '';
  const messageText = _message && getOrderMessageText(partnercode, _message);
  if (messageText) return messageText;

  // The chat is empty, or the newest message can't be shown as text.
  const isChatEmpty = !_message;
  const thanksForBooking = Language.get('txt815');
  const thanksForOrdering = Language.get('txt198__stringOnly');
  if (partnercode === PartnerCodes.vxhomeservicelabs) return thanksForBooking;
  if (isTessalinePharmacy(partnercode)) return thanksForOrdering;
  return isChatEmpty ? thanksForOrdering : '';
}

/**
 * Returns the text that a screen reader announces for a new message. The text for an order summary contains the items.
 * URLs are removed, because a screen reader would spell them.
 */
export function getAnnouncedOrderText(partnercode: string, message: ChatItem): string | undefined {
  const summary = message.type === 'ordersummary' ? parseOrderSummary(message.msg) : undefined;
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

  const orderUpdate = parseOrderUpdate(message.msg);
  if (!orderUpdate) return undefined;
  if (isTessalinePharmacy(partnercode)) return getPharmacyMessageText(messageType, orderUpdate);
  const isHomeVisit = partnercode === PartnerCodes.vxhomeservicelabs;
  const getText = isHomeVisit ? getHomeServiceLastMessageText : getHPExpressLastMessageText;
  return getText(messageType, orderUpdate);
}

function getFileText(partnercode: string, message: ChatItem): string {
  const wasSentByPatient = message.sender === OrderSenderValue.patient || isFromPatient(message);
  if (wasSentByPatient) return 'You sent a file';
  return isTessalinePharmacy(partnercode) ? 'Pharmacist sent a file' : 'Sent a file';
}

const getPharmacyMessageText: StructuredMessageText = (messageType, orderUpdate) => {
  if (messageType === 'paymentdetails') return getPaymentRequestText(orderUpdate);
  if (messageType !== 'orderstatus') return undefined;
  const getStatusText = statusTextGetters[getStatusMessageType(orderUpdate)];
  return getStatusText(orderUpdate);
};

/** The text contains the reason for the cancellation, for example that the order has expired. */
const getCancellationText = (orderUpdate: OrderUpdate) => OrderTexts.cancelled(orderUpdate).plain;
const getFallbackStatusText = () => 'Unable to show status. Please message our Pharmacist here for more';

const statusTextGetters: Record<StatusMessageType, (orderUpdate: OrderUpdate) => string> = {
  followUp: () => 'Your order is now For Follow-up.',
  // The back end sends the pharmacist's name in `assigneduserid`.
  pharmacistAssigned: ({ assigneduserid: pharmacistName }) =>
    `Hi, I'm ${pharmacistName || 'the pharmacist'} and I will be assisting you with your order today.`,
  processing: () => processingText,
  paymentRequest: getPaymentRequestText,
  // A text with formatting has a variant without it, whose id ends in "__stringOnly".
  paid: () => Language.get('txt173__stringOnly'),
  shipped: (orderUpdate) => OrderTexts.shipped(orderUpdate).plain,
  delivered: () => Language.get('txt226__stringOnly'),
  cancelled: getCancellationText,
  expired: getCancellationText,
  neverPaid: getFallbackStatusText,
  failed: () => Language.get('txt246'),
  unknown: getFallbackStatusText,
};

function getPaymentRequestText(orderUpdate: OrderUpdate): string {
  const { paymenttype, paymentlink = '' } = orderUpdate;
  const amount = formatAmount(orderUpdate);
  if (paymenttype === 'cod') return OrderTexts.unpaid_cod(orderUpdate).plain;
  if (paymenttype === 'paymentlink') return `Please pay ₱${amount} through the following link: ${paymentlink}`;
  const isPaidByWallet = paymenttype === 'gcash' || paymenttype === 'paymaya';
  if (!isPaidByWallet) return missingPaymentDetailsText;
  return Language.get(getWalletTextId(orderUpdate), { numbers: [amount], strings: [paymentlink] });
}

/** Returns the id of the text that asks the patient to pay with an e-wallet. */
function getWalletTextId(orderUpdate: OrderUpdate) {
  const deliveryPartnerTextId = 'txt248__stringOnly';
  const textIdWithLink = 'txt360__stringOnly';
  const textIdWithoutLink = 'txt199__stringOnly';
  if (isDeliveredByPartner(orderUpdate)) return deliveryPartnerTextId;
  return orderUpdate.paymentlink ? textIdWithLink : textIdWithoutLink;
}

function getBookingUpdateText(messageType?: string): string | undefined {
  switch (messageType) {
    case 'staffdetails':
      return Language.get('txt841');
    case 'ordersendcontactdetails':
      return Language.get('txt843__stringOnly');
    case 'ordersendpatientdetails':
      return Language.get('txt844__stringOnly');
    default:
      return undefined;
  }
}

const getHomeServiceLastMessageText: StructuredMessageText = (messageType, orderUpdate) => {
  if (messageType === 'orderconfirmedmessage') return HomeServiceTexts.confirmed(orderUpdate).plain;
  if (messageType === 'orderhomeservicereminder') {
    // The TypeScript type of `orderUpdate` lacks the fields of a reminder, so parse the object again.
    const reminder = parseReminder(orderUpdate) ?? {};
    return HomeServiceTexts.reminder(reminder).plain;
  }
  if (messageType === 'paymentdetails') return HomeServiceTexts.paymentRequest(orderUpdate).plain;
  return getBookingUpdateText(messageType);
};

const getHPExpressLastMessageText: StructuredMessageText = (messageType, orderUpdate) => {
  if (messageType === 'orderstatus') {
    const isOrderConfirmed = orderUpdate.orderstatus === statusCodes.CONFIRMED;
    return isOrderConfirmed ? ExpressTexts.confirmed(orderUpdate).plain : missingPaymentDetailsText;
  }
  if (messageType === 'paymentdetails') return ExpressTexts.paymentRequest(orderUpdate).plain;
  return getBookingUpdateText(messageType);
};
