import { useNavigation } from '@react-navigation/native';
import Check from '@tabler/icons/filled/circle-check.svg';
import Hourglass from 'fluentui-emoji/icons/flat/hourglass-not-done.svg';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { isServerTimeKnown } from '@/core/clock';
import { addAmounts, formatPrice } from '@/core/money';
import { showError } from '@/core/snackbar/showMessage';
import { isSecureURL } from '@/core/urls';

import { OnDemandHeroContainer } from '../../components/OnDemandHeroContainer';
import { TimerText } from '../../components/TimerText';
import { ScreenNames } from '../../routeNames';
import type { ODBooking } from '../../schemas';
import { useOpenAppointmentAfterCall } from './useOpenAppointmentAfterCall';

type Props = { booking: ODBooking; onCancel: () => void };

const oneMinuteMs = 60_000;
const cancellableAfterMs = 5 * oneMinuteMs;
const cancellationNoticeAfterMs = 10 * oneMinuteMs;
const headingClass = ['Headline3', 'textCenter'] as const;
const bodyClass = ['Paragraph1', 'textCenter'] as const;

export function AwaitingApproval({ booking, onCancel }: Props) {
  const navigation = useNavigation();
  const [canCancel, setCanCancel] = useState(false);
  const wasCancellationNoticeShownRef = useRef(false);
  const handleWaitingTimeChange = (waitingTimeMs: number) => {
    if (!canCancel) {
      setCanCancel(waitingTimeMs >= cancellableAfterMs);
      return;
    }
    const isCancellationNoticeDue =
      waitingTimeMs >= cancellationNoticeAfterMs && !wasCancellationNoticeShownRef.current;
    const canShowNotice = isServerTimeKnown() && navigation.isFocused();
    if (!isCancellationNoticeDue || !canShowNotice) return;
    wasCancellationNoticeShownRef.current = true;
    navigation.navigate(ScreenNames.WillBeCancelled);
  };
  return (
    <View style={styles.container}>
      <TimerText base={booking.billingsettlementdate} showText={false} onDiffChange={handleWaitingTimeChange} />
      <OnDemandHeroContainer externalStyle={styles.hero}>
        <Hourglass aria-hidden width={75} height={75} />
      </OnDemandHeroContainer>
      <Text role="heading" xClass={headingClass}>
        Waiting for Approval
      </Text>
      <Text xClass={bodyClass}>
        We’ve notified your doctor! We’ll let you know once your doctor has approved the consultation request.
      </Text>
      {canCancel && (
        <Button xClass="btn004Unselected" title="Cancel Request" onPress={onCancel} style={styles.button} />
      )}
    </View>
  );
}

export function AwaitingPayment({ booking, onCancel }: Props) {
  const navigation = useNavigation();
  const { subtotal, service_charge, billurl = '' } = booking;
  const feeText = formatPrice(addAmounts(subtotal, service_charge));
  const openPaymentPage = () => {
    if (isSecureURL(billurl)) {
      navigation.navigate('Flow__Viewers/Webview', { url: billurl, title: 'Bills Payment', isPayment: true });
    } else {
      showError('The payment page can’t be opened right now. Please try again later.');
    }
  };
  return (
    <View style={styles.container}>
      <OnDemandHeroContainer backgroundType="danger" externalStyle={styles.hero}>
        <TimerText target={booking.paymentdeadline} headlineXClass={['Headline', 'crimson']} />
        <Text xClass={['Label2', 'darkCrimson']}>TIME LEFT</Text>
      </OnDemandHeroContainer>
      <Text role="heading" xClass={headingClass}>
        Complete Your Payment
      </Text>
      <Text xClass={bodyClass}>
        To continue with your booking, please complete your payment of <Text xClass="Body2">{feeText}</Text> by pressing
        the button below.
      </Text>
      <Button xClass="btn004Crimson" title="PAY NOW" onPress={openPaymentPage} style={styles.button} />
      <Button xClass="textOnly" title="Cancel Request" onPress={onCancel} style={styles.button} />
    </View>
  );
}

export function AcceptedBooking({ booking }: Pick<Props, 'booking'>) {
  useOpenAppointmentAfterCall(booking);
  return (
    <View style={styles.container}>
      <OnDemandHeroContainer backgroundType="success" externalStyle={styles.hero}>
        <Check aria-hidden width={75} height={75} color={Theme.Colors.brand.green} />
      </OnDemandHeroContainer>
      <Text role="heading" xClass={[...headingClass, 'green']}>
        Accepted
      </Text>
      <Text xClass={bodyClass}>The doctor will call you shortly...</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  hero: { marginBottom: 24 },
  button: { minWidth: 108 },
});
