import { useNavigation } from '@react-navigation/native';
import { useContext } from 'react';

import { OrderPaymentTypesNames, statusCodes } from '@/modules/orders/constants';
import { PaymentLink } from '@/modules/orders/PaymentLink';
import { PartnerCodes } from '@/modules/orders/partners/constants';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { Language } from '@/texts/Language';

import { BubbleButton } from '../../bubbles/parts';
import { TokenContext } from '../../kit/contexts';
import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { useAttachAction } from '../../kit/useAttachAction';
import { OrderIDContext } from '../contexts';
import { orderUpdateSchema, useJSONMessage } from '../messageSchemas';
import {
  ExpressTexts,
  formatAmount,
  HomeServiceTexts,
  isDeliveredByPartner,
  missingPaymentDetailsText,
  OrderTexts,
  type OrderUpdate,
} from '../texts';
import { Bold, LinkText, Paragraph, PrimaryButton } from './parts';

type Props = { orderUpdate: OrderUpdate };

export function BubblePaymentDetails(props: BubbleProps) {
  const orderUpdate = useJSONMessage(props.currentMessage.msg, orderUpdateSchema);
  if (!orderUpdate) return null;
  const Content = getPaymentComponent(orderUpdate);
  return (
    <DefaultBubble {...props}>
      <Content orderUpdate={orderUpdate} />
    </DefaultBubble>
  );
}

function getPaymentComponent({ partnercode }: OrderUpdate) {
  if (partnercode === PartnerCodes.vxhomeservicelabs) return PaymentStatusHelper__HomeService;
  return partnercode === PartnerCodes.vxhpexpress ? PaymentStatusHelper__HPExpress : PaymentStatusHelper;
}

function useAttachProofOfPayment() {
  const { token } = useContext(TokenContext);
  return useAttachAction(token);
}

const navigationOptions = { pop: true, merge: true };

/** Shows how to pay for a medicine order. */
export function PaymentStatusHelper({ orderUpdate }: Props) {
  const navigation = useNavigation();
  const orderid = useContext(OrderIDContext);
  const attachProofOfPayment = useAttachProofOfPayment();
  const { paymenttype = '', paymentlink } = orderUpdate;
  if (paymenttype === 'cod') return OrderTexts.unpaid_cod(orderUpdate).formatted;
  const isKnownType = ['paymentlink', 'gcash', 'paymaya'].includes(paymenttype);
  if (!isKnownType) return <Paragraph>{missingPaymentDetailsText}</Paragraph>;

  const openOrder = () => navigation.navigate('Pharmacy/OrderScreen', { orderid }, navigationOptions);
  const openPaymentLink = PaymentLink(paymentlink);
  // If a partner delivers the order, the patient always pays by link. Otherwise, the payment type decides.
  const isPaidByLink = paymenttype === 'paymentlink' || isDeliveredByPartner(orderUpdate);
  return (
    <>
      <Paragraph>
        The total amount for your order is <Bold>₱{formatAmount(orderUpdate)}</Bold>
      </Paragraph>
      <Paragraph>We accept payments via credit & debit cards, GCash and Maya.</Paragraph>
      <BubbleButton title="Review Bill" onPress={openOrder} />
      <PrimaryButton
        title={isPaidByLink ? 'PAY FOR ORDER' : OrderTexts.actionButton(orderUpdate)}
        onPress={isPaidByLink ? openPaymentLink : attachProofOfPayment}
      />
    </>
  );
}

/** Shows how to pay for a laboratory visit at the patient's home. */
function PaymentStatusHelper__HomeService({ orderUpdate }: Props) {
  const attachProofOfPayment = useAttachProofOfPayment();
  const gcashLink = orderUpdate.paymentOptions?.gcash?.paymentlink;
  return (
    <>
      {HomeServiceTexts.paymentRequest(orderUpdate).formatted}
      {gcashLink ? (
        <>
          <Bold>{`\n${OrderPaymentTypesNames.gcash}`}</Bold>
          <LinkText onPress={PaymentLink(gcashLink)}>{gcashLink}</LinkText>
        </>
      ) : null}
      <PrimaryButton title={Language.get('txt115')} onPress={attachProofOfPayment} />
    </>
  );
}

/** Shows the patient how to pay for a laboratory appointment, or that the appointment is confirmed. */
export function PaymentStatusHelper__HPExpress({ orderUpdate }: Props) {
  const navigation = useNavigation();
  const orderid = useContext(OrderIDContext);
  const { paymentOptions, orderstatus } = orderUpdate;
  // Only a request for payment contains payment options.
  if (paymentOptions) {
    const openPaymentLink = PaymentLink(paymentOptions.gcash?.paymentlink);
    return (
      <>
        {ExpressTexts.paymentRequest(orderUpdate).formatted}
        <PrimaryButton title={Language.get('txt519')} onPress={openPaymentLink} />
      </>
    );
  }
  if (orderstatus !== statusCodes.CONFIRMED) return <Paragraph>{missingPaymentDetailsText}</Paragraph>;
  const openBooking = () =>
    navigation.navigate(OrderScreenNames.OrderDetails_VXHPExpress, { orderid }, navigationOptions);
  return (
    <>
      {ExpressTexts.confirmed(orderUpdate).formatted}
      <PrimaryButton title={Language.get('txt970')} onPress={openBooking} />
    </>
  );
}
