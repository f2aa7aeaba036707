import Bank from '@tabler/icons/outline/building-bank.svg';
import Cash from '@tabler/icons/outline/cash.svg';
import Cross from '@tabler/icons/outline/circle-x.svg';
import Card from '@tabler/icons/outline/credit-card.svg';
import Review from '@tabler/icons/outline/list-search.svg';
import Wallet from '@tabler/icons/outline/wallet.svg';
import type { FC, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { CheckCircleIcon } from '@/components/icons/CheckCircleIcon';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import { formatPrice } from '@/core/money';
import { type CancelledStatus, type ExpressStatus, HPEStatusCodes as statusCodes } from '@/modules/orders/constants';
import { PaymentLink } from '@/modules/orders/PaymentLink';
import type { OrderRecord } from '@/modules/orders/schemas';

import { ButtonRow } from '../../blocks/ButtonRow';
import { type BookingActions, isAllowedToCancel } from '../../frame/useBookingActions';
import { HorizontalLine } from '../../prices/pricePanelParts';
import { BookingButton } from './BookingButton';
import { ConfirmedBooking } from './ConfirmedBooking';
import { getCancellationReason } from './texts';

const { crimson, mountainGreen, carrotOrange, gray600, dodgerblue } = Theme.Colors.brand;
const isCancelled = (status: ExpressStatus): status is CancelledStatus<ExpressStatus> =>
  status < 0 && Object.values(statusCodes).includes(status);

const renderWhiteIcon = (Icon: FC<SvgProps>) => (
  <Icon aria-hidden width={36} height={36} viewBox="-3 -3 30 30" strokeWidth={1.5} color="white" />
);
const checkIcon = <CheckCircleIcon width={36} height={36} color={mountainGreen} outline="white" fill="white" />;

/** Shows the status of a booking at a branch of the laboratory, with buttons for the next steps. */
export function BookingStatus__HPE({ orderData, ...actions }: BookingActions & { orderData: OrderRecord }) {
  const { amount, paymentoptions, cancellationreason, cancelreason } = orderData;
  const status = (orderData.status ?? statusCodes.PENDING) as ExpressStatus;
  const reportButton = <BookingButton name="Report" onPress={actions.func__reportIssue} />;
  const cancelButton = (
    <BookingButton name="Cancel" disabled={!isAllowedToCancel(orderData)} onPress={actions.func__cancelBooking} />
  );
  const messageButton = <BookingButton name="Message" isPrimary onPress={actions.func__messageTessaline} />;

  if (status === statusCodes.CONFIRMED) {
    return <ConfirmedBooking orderData={orderData} onMessage={actions.func__messageTessaline} />;
  }

  if (isCancelled(status)) {
    return (
      <Panel color={crimson} icon={renderWhiteIcon(Cross)} title="Your Booking is Cancelled">
        <Text xClass="Paragraph1">Your booking has been cancelled due to the following reason:</Text>
        <Text xClass="Body2">{getCancellationReason(status, cancellationreason || cancelreason)}</Text>
        <HorizontalLine />
        <ButtonRow>{reportButton}</ButtonRow>
      </Panel>
    );
  }

  if (status === statusCodes.AWAITING_PAYMENT) {
    const openPayment = PaymentLink(paymentoptions?.gcash?.paymentlink);
    return (
      <Panel color={crimson} icon={renderWhiteIcon(Cash)} title="Your Booking is For Payment">
        <Text xClass="Paragraph1">
          Please pay <Text xClass={['Paragraph1', 'bold']}>{formatPrice(amount)}</Text> to confirm your booking
        </Text>
        <Text xClass={['Label1', 'gray400']}>Accepted Payment Channels</Text>
        <PaymentChannels onPress={openPayment} />
        <HorizontalLine />
        <ButtonRow>
          <BookingButton name="PayNow" isPrimary onPress={openPayment} />
        </ButtonRow>
        <ButtonRow>
          <BookingButton name="RequestChanges" onPress={actions.func__requestChanges} />
          {cancelButton}
        </ButtonRow>
      </Panel>
    );
  }

  if (status === statusCodes.COMPLETED) {
    return (
      <Panel color={mountainGreen} icon={checkIcon} title="Your Booking is Completed">
        <Text xClass="Paragraph1">Your results are now available for viewing. Thank you for booking.</Text>
        <HorizontalLine />
        <ButtonRow>
          {reportButton}
          <BookingButton name="ViewResults" isPrimary onPress={actions.func__showFiles} />
        </ButtonRow>
      </Panel>
    );
  }

  if (status === statusCodes.PENDING) {
    return (
      <Panel color={carrotOrange} icon={renderWhiteIcon(Review)} title="Your Booking is Under Review">
        <Text xClass="Paragraph1">
          An agent will reach out to you within 30 minutes during operational hours. If it’s outside those hours, we’ll
          follow up with you the next day.
        </Text>
        <Text xClass="Paragraph1">
          <Text xClass={['Paragraph1', 'bold']}>{withTimezoneNote('Operational Hours')}:</Text>
          {'\nMonday to Friday: 8am - 6pm\nWeekends and holidays: 8am - 5pm'}
        </Text>
        <HorizontalLine />
        <ButtonRow>
          {cancelButton}
          {messageButton}
        </ButtonRow>
      </Panel>
    );
  }

  // The back end can send a status that this version of the app doesn't know.
  status satisfies never;
  return (
    <Panel color={gray600} icon={renderWhiteIcon(Cross)} title="Unknown Status">
      <Text xClass="Paragraph1">Booking status is unknown. Please contact the agent for proper details.</Text>
      <HorizontalLine />
      <ButtonRow>{messageButton}</ButtonRow>
    </Panel>
  );
}

type PanelProps = { color: string; icon: ReactNode; title: string; children: ReactNode };

const Panel = ({ color, icon, title, children }: PanelProps) => (
  <ShadowPanel style={styles.panel}>
    <View style={[styles.header, { backgroundColor: color }]}>
      {icon}
      <Text role="heading" xClass={['Title3', 'white', 'flex']}>
        {title}
      </Text>
    </View>
    <View style={styles.body}>{children}</View>
  </ShadowPanel>
);

const paymentChannels = Object.entries({ 'E-wallets': Wallet, Cards: Card, Banks: Bank });

const PaymentChannels = ({ onPress }: { onPress: () => void }) => (
  <Touchable role="link" onPress={onPress} style={styles.channels}>
    {paymentChannels.map(([name, Icon]) => (
      <View key={name} style={styles.channel}>
        <Icon aria-hidden width={26} height={26} strokeWidth={1.5} color={dodgerblue} />
        <Text xClass="Body3">{name}</Text>
      </View>
    ))}
  </Touchable>
);

const styles = StyleSheet.create({
  panel: { overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: 10 },
  body: { gap: 10, padding: 12, paddingVertical: 15 },
  channels: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  channel: { flexDirection: 'row', alignItems: 'center', gap: 5 },
});
