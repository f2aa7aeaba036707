import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useContext } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useModalController } from '@/core/modalStack/contexts';
import { useReport } from '@/modules/orderDetails/frame/useReport';
import { statusCodes as s } from '@/modules/orders/constants';
import { reorderModal } from '@/modules/pharmacy/components/Reorder';
import { Language } from '@/texts/Language';

import { BubbleButton } from '../../bubbles/parts';
import { TokenContext } from '../../kit/contexts';
import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { OrderIDContext, usePatientFirstName } from '../contexts';
import { paymentSchema, useJSONMessage } from '../messageSchemas';
import { getStatusMessageType, type StatusMessageType } from '../statusMessage';
import { isCashDue, OrderTexts, type Payment, processingText } from '../texts';
import { Bold, createGreeting, openOrCopyLink, Paragraph, PrimaryButton } from './parts';
import { PaymentStatusHelper, PaymentStatusHelper__HPExpress } from './payment';

/** A change of the order's status, in words that fit it. */
export function BubbleOrderStatus(props: BubbleProps) {
  const payload = useJSONMessage(props.currentMessage.msg, paymentSchema) ?? {};
  return <DefaultBubble {...props}>{contentFor(payload)}</DefaultBubble>;
}

function contentFor(payload: Payment) {
  const { orderstatus: status, ordertype } = payload;
  const isAboutPayment = status === s.AWAITING_PAYMENT || status === s.CONFIRMED;
  if (isAboutPayment && ordertype === 'hpexpress') return <PaymentStatusHelper__HPExpress payment={payload} />;
  return contents[getStatusMessageType(payload)](payload);
}

const unknownStatus = () => (
  <Paragraph>Unable to show status. Please message our Pharmacist here for more details.</Paragraph>
);

const contents: Record<StatusMessageType, (payment: Payment) => ReactNode> = {
  followUp: () => (
    <Paragraph>
      Your order is now <Bold>For Follow-up</Bold>.
    </Paragraph>
  ),
  assigned: ({ assigneduserid }) => <PharmacistAssigned name={assigneduserid} />,
  processed: () => <Paragraph>{processingText}</Paragraph>,
  payment: (payment) => <PaymentStatusHelper payment={payment} />,
  paid: () => Language.get('txt173'),
  shipped: (payment) => <Delivering payment={payment} />,
  delivered: () => (
    <>
      <Paragraph>
        Your order has been successfully delivered. Thanks for ordering with us! We hope to serve you again.
      </Paragraph>
      <FollowUps canRate />
    </>
  ),
  cancelled: (payment) => (
    <>
      {OrderTexts.cancelled(payment).rich}
      <FollowUps />
    </>
  ),
  expired: unknownStatus,
  neverPaid: () => (
    <>
      <Paragraph>
        As no payment was received as of this time, we are cancelling this order. Reserved items will be released back
        to inventory. For new medicine needs, you may place a new order.
      </Paragraph>
      <FollowUps />
    </>
  ),
  failed: () => <Paragraph>{Language.get('txt246')}</Paragraph>,
  unknown: unknownStatus,
};

function PharmacistAssigned({ name }: { name?: string }) {
  const firstName = usePatientFirstName();
  return (
    <Paragraph>
      {createGreeting(firstName)}! I’m {name || 'the pharmacist'} and I will be assisting you with your order today.
      {'\n\n'}In the meantime, you may also send your questions or concerns here and I’ll be glad to help you!
    </Paragraph>
  );
}

function Delivering({ payment }: { payment: Payment }) {
  const { deliverylink } = payment;
  if (isCashDue(payment) || !deliverylink) return OrderTexts.shipped(payment).rich;
  return (
    <>
      <Paragraph>
        Your order is now on its way to you! All fees have been paid; no need to pay the rider. Track your order here:
      </Paragraph>
      <PrimaryButton title="Track My Order" onPress={() => openOrCopyLink(deliverylink)} />
    </>
  );
}

/** What is left to do once an order has come to its end. */
function FollowUps({ canRate }: { canRate?: boolean }) {
  const navigation = useNavigation();
  const modals = useModalController();
  const orderid = useContext(OrderIDContext);
  const { tokenObject } = useContext(TokenContext);
  const canReorder = useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  const { onReportIssue } = useReport({ order: { orderid }, tokenObject });
  const rate = () => navigation.navigate('Pharmacy/OrderScreen', { orderid }, { pop: true, merge: true });
  return (
    <>
      {canReorder && (
        <PrimaryButton title="Reorder" onPress={() => modals.push(reorderModal, { params: { orderid } })} />
      )}
      {canRate && <BubbleButton title="Rate My Order" onPress={rate} />}
      <BubbleButton title={Language.get('txt219')} onPress={onReportIssue} />
    </>
  );
}
