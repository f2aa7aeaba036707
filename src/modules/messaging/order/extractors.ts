import { getValueByKey } from '@/core/values';

import { BubbleCombinedMessage } from '../bubbles/BubbleCombinedMessage';
import { BubbleFile } from '../bubbles/BubbleFile';
import { OrderSenderValue } from '../constants';
import type { Bubble, MessagePresentation } from '../kit/types';
import { BubbleOrderStatus } from './bubbles/BubbleOrderStatus';
import { BubbleOrderSummary } from './bubbles/BubbleOrderSummary';
import {
  BubbleHSConfirmed,
  BubbleHSReminder,
  BubbleHSSendContactDetails,
  BubbleHSSendPatientDetails,
  BubbleHSStaffDetails,
} from './bubbles/homeService';
import { OrderDefaultText } from './bubbles/OrderDefaultText';
import { BubblePaymentDetails } from './bubbles/payment';
import { BubbleConfirmMapLink, BubbleUnavailableItems } from './bubbles/questions';

const bubblesByType: Record<string, Bubble> = {
  msg: BubbleCombinedMessage,
  file: BubbleFile,
  ordersummary: BubbleOrderSummary,
  orderstatus: BubbleOrderStatus,
  paymentdetails: BubblePaymentDetails,
  orderunavailableitems: BubbleUnavailableItems,
  orderconfirmmaplink: BubbleConfirmMapLink,
  staffdetails: BubbleHSStaffDetails,
  orderconfirmedmessage: BubbleHSConfirmed,
  orderhomeservicereminder: BubbleHSReminder,
  ordersendcontactdetails: BubbleHSSendContactDetails,
  ordersendpatientdetails: BubbleHSSendPatientDetails,
  __default: OrderDefaultText,
};

export const orderMessagePresentation: MessagePresentation = {
  // Sent and unsent messages of the patient have different values of `from`, so only check for the pharmacist.
  profileExtractor: ({ from }) => (from === OrderSenderValue.pharmacist ? 'pharmacist' : 'customer'),
  bubbleExtractor: ({ type }) => getValueByKey(bubblesByType, type),
};
