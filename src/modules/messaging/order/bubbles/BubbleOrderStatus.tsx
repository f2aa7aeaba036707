import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useContext } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useModalController } from '@/core/modalStack/contexts';
import { useReport } from '@/modules/orderDetails/frame/useReport';
import { statusCodes } from '@/modules/orders/constants';
import { reorderModal } from '@/modules/pharmacy/components/Reorder';
import { Language } from '@/texts/Language';

import { BubbleButton } from '../../bubbles/parts';
import { TokenContext } from '../../kit/contexts';
import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { OrderIDContext, usePatientFirstName } from '../contexts';
import { orderUpdateSchema, useJSONMessage } from '../messageSchemas';
import { getStatusMessageType, type StatusMessageType } from '../statusMessage';
import { isCashDue, OrderTexts, type OrderUpdate, processingText } from '../texts';
import { Bold, getSalutation, openOrCopyLink, Paragraph, PrimaryButton } from './parts';
import { PaymentStatusHelper, PaymentStatusHelper__HPExpress } from './payment';

export function BubbleOrderStatus(props: BubbleProps) {
  const orderUpdate = useJSONMessage(props.currentMessage.msg, orderUpdateSchema) ?? {};
  return <DefaultBubble {...props}>{renderContent(orderUpdate)}</DefaultBubble>;
}

function renderContent(orderUpdate: OrderUpdate) {
  const { orderstatus, ordertype } = orderUpdate;
  const isAboutPayment = orderstatus === statusCodes.AWAITING_PAYMENT || orderstatus === statusCodes.CONFIRMED;
  if (isAboutPayment && ordertype === 'hpexpress') return <PaymentStatusHelper__HPExpress orderUpdate={orderUpdate} />;
  const renderMessage = messageRenderers[getStatusMessageType(orderUpdate)];
  return renderMessage(orderUpdate);
}

const renderUnknownStatus = () => (
  <Paragraph>Unable to show status. Please message our Pharmacist here for more details.</Paragraph>
);

const messageRenderers: Record<StatusMessageType, (orderUpdate: OrderUpdate) => ReactNode> = {
  followUp: () => (
    <Paragraph>
      Your order is now <Bold>For Follow-up</Bold>.
    </Paragraph>
  ),
  // The back end sends the pharmacist's name in `assigneduserid`.
  pharmacistAssigned: ({ assigneduserid: pharmacistName }) => <PharmacistAssigned pharmacistName={pharmacistName} />,
  processing: () => <Paragraph>{processingText}</Paragraph>,
  paymentRequest: (orderUpdate) => <PaymentStatusHelper orderUpdate={orderUpdate} />,
  paid: () => Language.get('txt173'),
  shipped: (orderUpdate) => <OrderShipped orderUpdate={orderUpdate} />,
  delivered: () => (
    <>
      <Paragraph>
        Your order has been successfully delivered. Thanks for ordering with us! We hope to serve you again.
      </Paragraph>
      <EndedOrderButtons canRate />
    </>
  ),
  cancelled: (orderUpdate) => (
    <>
      {OrderTexts.cancelled(orderUpdate).formatted}
      <EndedOrderButtons />
    </>
  ),
  expired: renderUnknownStatus,
  neverPaid: () => (
    <>
      <Paragraph>
        As no payment was received as of this time, we are cancelling this order. Reserved items will be released back
        to inventory. For new medicine needs, you may place a new order.
      </Paragraph>
      <EndedOrderButtons />
    </>
  ),
  failed: () => <Paragraph>{Language.get('txt246')}</Paragraph>,
  unknown: renderUnknownStatus,
};

function PharmacistAssigned({ pharmacistName }: { pharmacistName?: string }) {
  const firstName = usePatientFirstName();
  return (
    <Paragraph>
      {getSalutation(firstName)}! I’m {pharmacistName || 'the pharmacist'} and I will be assisting you with your order
      today.
      {'\n\n'}In the meantime, you may also send your questions or concerns here and I’ll be glad to help you!
    </Paragraph>
  );
}

function OrderShipped({ orderUpdate }: { orderUpdate: OrderUpdate }) {
  const { deliverylink } = orderUpdate;
  if (isCashDue(orderUpdate) || !deliverylink) return OrderTexts.shipped(orderUpdate).formatted;
  return (
    <>
      <Paragraph>
        Your order is now on its way to you! All fees have been paid; no need to pay the rider. Track your order here:
      </Paragraph>
      <PrimaryButton title="Track My Order" onPress={() => openOrCopyLink(deliverylink)} />
    </>
  );
}

/** The buttons for an order that was delivered or cancelled. */
function EndedOrderButtons({ canRate }: { canRate?: boolean }) {
  const navigation = useNavigation();
  const modals = useModalController();
  const orderid = useContext(OrderIDContext);
  const { tokenObject } = useContext(TokenContext);
  const canReorder = useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  const { onReportIssue } = useReport({ order: { orderid }, tokenObject });
  const reorder = () => modals.push(reorderModal, { params: { orderid } });
  const openOrderToRate = () => navigation.navigate('Pharmacy/OrderScreen', { orderid }, { pop: true, merge: true });
  return (
    <>
      {canReorder && <PrimaryButton title="Reorder" onPress={reorder} />}
      {canRate && <BubbleButton title="Rate My Order" onPress={openOrderToRate} />}
      <BubbleButton title={Language.get('txt219')} onPress={onReportIssue} />
    </>
  );
}
