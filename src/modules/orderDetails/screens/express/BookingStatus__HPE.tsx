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
import { type CancelledStatus, type ExpressStatus, HPEStatusCodes as s } from '@/modules/orders/constants';
import { PaymentLink } from '@/modules/orders/PaymentLink';
import type { OrderRecord } from '@/modules/orders/schemas';

import { ButtonRow } from '../../blocks/ButtonRow';
import { type BookingActions, isAllowedToCancel } from '../../frame/useBookingActions';
import { Rule } from '../../prices/panelParts';
import { Action } from './Action';
import { ConfirmedBooking } from './ConfirmedBooking';
import { getCancellationReason } from './texts';

const { crimson, mountainGreen, carrotOrange, gray600, dodgerblue } = Theme.Colors.brand;
const isCancelled = (status: ExpressStatus): status is CancelledStatus<ExpressStatus> =>
  status < 0 && Object.values(s).includes(status);

const white = (Icon: FC<SvgProps>) => (
  <Icon aria-hidden width={36} height={36} viewBox="-3 -3 30 30" strokeWidth={1.5} color="white" />
);
const check = <CheckCircleIcon width={36} height={36} color={mountainGreen} outline="white" fill="white" />;

/** How an express booking stands, with what can be done about it. One without a status is still to be reviewed. */
export function BookingStatus__HPE({ orderData, ...actions }: BookingActions & { orderData: OrderRecord }) {
  const { amount, paymentoptions, cancellationreason, cancelreason } = orderData;
  const status = (orderData.status ?? s.PENDING) as ExpressStatus;
  const report = <Action name="Report" onPress={actions.func__reportIssue} />;
  const cancel = (
    <Action name="Cancel" disabled={!isAllowedToCancel(orderData)} onPress={actions.func__cancelBooking} />
  );
  const message = <Action name="Message" isPrimary onPress={actions.func__messageTessaline} />;

  if (status === s.CONFIRMED)
    return <ConfirmedBooking orderData={orderData} onMessage={actions.func__messageTessaline} />;

  if (isCancelled(status)) {
    return (
      <Panel color={crimson} icon={white(Cross)} title="Your Booking is Cancelled">
        <Text xClass="Paragraph1">Your booking has been cancelled due to the following reason:</Text>
        <Text xClass="Body2">{getCancellationReason(status, cancellationreason || cancelreason)}</Text>
        <Rule />
        <ButtonRow>{report}</ButtonRow>
      </Panel>
    );
  }

  if (status === s.AWAITING_PAYMENT) {
    const pay = PaymentLink(paymentoptions?.gcash?.paymentlink);
    return (
      <Panel color={crimson} icon={white(Cash)} title="Your Booking is For Payment">
        <Text xClass="Paragraph1">
          Please pay <Text xClass={['Paragraph1', 'bold']}>{formatPrice(amount)}</Text> to confirm your booking
        </Text>
        <Text xClass={['Label1', 'gray400']}>Accepted Payment Channels</Text>
        <PaymentChannels onPress={pay} />
        <Rule />
        <ButtonRow>
          <Action name="PayNow" isPrimary onPress={pay} />
        </ButtonRow>
        <ButtonRow>
          <Action name="RequestChanges" onPress={actions.func__requestChanges} />
          {cancel}
        </ButtonRow>
      </Panel>
    );
  }

  if (status === s.COMPLETED) {
    return (
      <Panel color={mountainGreen} icon={check} title="Your Booking is Completed">
        <Text xClass="Paragraph1">Your results are now available for viewing. Thank you for booking.</Text>
        <Rule />
        <ButtonRow>
          {report}
          <Action name="ViewResults" isPrimary onPress={actions.func__showFiles} />
        </ButtonRow>
      </Panel>
    );
  }

  if (status === s.PENDING) {
    return (
      <Panel color={carrotOrange} icon={white(Review)} title="Your Booking is Under Review">
        <Text xClass="Paragraph1">
          An agent will reach out to you within 30 minutes during operational hours. If it’s outside those hours, we’ll
          follow up with you the next day.
        </Text>
        <Text xClass="Paragraph1">
          <Text xClass={['Paragraph1', 'bold']}>{withTimezoneNote('Operational Hours')}:</Text>
          {'\nMonday to Friday: 8am - 6pm\nWeekends and holidays: 8am - 5pm'}
        </Text>
        <Rule />
        <ButtonRow>
          {cancel}
          {message}
        </ButtonRow>
      </Panel>
    );
  }

  status satisfies never;
  return (
    <Panel color={gray600} icon={white(Cross)} title="Unknown Status">
      <Text xClass="Paragraph1">Booking status is unknown. Please contact the agent for proper details.</Text>
      <Rule />
      <ButtonRow>{message}</ButtonRow>
    </Panel>
  );
}

type PanelProps = { color: string; icon: ReactNode; title: string; children: ReactNode };

const Panel = ({ color, icon, title, children }: PanelProps) => (
  <ShadowPanel style={styles.panel}>
    <View style={[styles.band, { backgroundColor: color }]}>
      {icon}
      <Text role="heading" xClass={['Title3', 'white', 'flex']}>
        {title}
      </Text>
    </View>
    <View style={styles.body}>{children}</View>
  </ShadowPanel>
);

const channels = Object.entries({ 'E-wallets': Wallet, Cards: Card, Banks: Bank });

const PaymentChannels = ({ onPress }: { onPress: () => void }) => (
  <Touchable role="link" onPress={onPress} style={styles.channels}>
    {channels.map(([name, Icon]) => (
      <View key={name} style={styles.channel}>
        <Icon aria-hidden width={26} height={26} strokeWidth={1.5} color={dodgerblue} />
        <Text xClass="Body3">{name}</Text>
      </View>
    ))}
  </Touchable>
);

const styles = StyleSheet.create({
  panel: { overflow: 'hidden' },
  band: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: 10 },
  body: { gap: 10, padding: 12, paddingVertical: 15 },
  channels: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  channel: { flexDirection: 'row', alignItems: 'center', gap: 5 },
});
