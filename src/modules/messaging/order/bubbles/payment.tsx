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
import { paymentSchema, useJSONMessage } from '../messageSchemas';
import {
  ExpressTexts,
  formatAmount,
  HomeServiceTexts,
  isDeliveryPartner,
  OrderTexts,
  type Payment,
  unknownPaymentText,
} from '../texts';
import { Bold, LinkText, Paragraph, PrimaryButton } from './parts';

type Props = { payment: Payment };

export function BubblePaymentDetails(props: BubbleProps) {
  const payment = useJSONMessage(props.currentMessage.msg, paymentSchema);
  if (!payment) return null;
  const isAtHome = payment.partnercode === PartnerCodes.vxhomeservicelabs;
  const isExpress = payment.partnercode === PartnerCodes.vxhpexpress;
  const Content = isAtHome
    ? PaymentStatusHelper__HomeService
    : isExpress
      ? PaymentStatusHelper__HPExpress
      : PaymentStatusHelper;
  return (
    <DefaultBubble {...props}>
      <Content payment={payment} />
    </DefaultBubble>
  );
}

const reusing = { pop: true, merge: true };

function usePaymentActions() {
  const navigation = useNavigation();
  const orderid = useContext(OrderIDContext);
  return {
    /** The picture comes back to the toolbar, from where the patient sends it. */
    proofOfPayment: useAttachAction(useContext(TokenContext).token),
    goToOrder: () => navigation.navigate('Pharmacy/OrderScreen', { orderid }, reusing),
    goToBooking: () => navigation.navigate(OrderScreenNames.OrderDetails_VXHPExpress, { orderid }, reusing),
  };
}

export function PaymentStatusHelper({ payment }: Props) {
  const { proofOfPayment, goToOrder } = usePaymentActions();
  const { paymenttype = '', paymentlink } = payment;
  if (paymenttype === 'cod') return OrderTexts.unpaid_cod(payment).rich;
  if (!['paymentlink', 'gcash', 'paymaya'].includes(paymenttype)) return <Paragraph>{unknownPaymentText}</Paragraph>;

  const isByLink = paymenttype === 'paymentlink';
  return (
    <>
      <Paragraph>
        The total amount for your order is <Bold>₱{formatAmount(payment)}</Bold>
      </Paragraph>
      <Paragraph>We accept payments via credit & debit cards, GCash and Maya.</Paragraph>
      <BubbleButton title="Review Bill" onPress={goToOrder} />
      <PrimaryButton
        title={isByLink ? 'PAY FOR ORDER' : OrderTexts.actionButton(payment)}
        onPress={isByLink || isDeliveryPartner(payment) ? PaymentLink(paymentlink) : proofOfPayment}
      />
    </>
  );
}

function PaymentStatusHelper__HomeService({ payment }: Props) {
  const { proofOfPayment } = usePaymentActions();
  const link = payment.paymentOptions?.gcash?.paymentlink;
  return (
    <>
      {HomeServiceTexts.paymentRequest(payment).rich}
      {link ? (
        <>
          <Bold>{`\n${OrderPaymentTypesNames.gcash}`}</Bold>
          <LinkText onPress={PaymentLink(link)}>{link}</LinkText>
        </>
      ) : null}
      <PrimaryButton title={Language.get('txt115')} onPress={proofOfPayment} />
    </>
  );
}

export function PaymentStatusHelper__HPExpress({ payment }: Props) {
  const { goToBooking } = usePaymentActions();
  if (payment.paymentOptions) {
    return (
      <>
        {ExpressTexts.paymentRequest(payment).rich}
        <PrimaryButton
          title={Language.get('txt519')}
          onPress={PaymentLink(payment.paymentOptions.gcash?.paymentlink)}
        />
      </>
    );
  }
  if (payment.orderstatus !== statusCodes.CONFIRMED) return <Paragraph>{unknownPaymentText}</Paragraph>;
  return (
    <>
      {ExpressTexts.confirmed(payment).rich}
      <PrimaryButton title={Language.get('txt970')} onPress={goToBooking} />
    </>
  );
}
