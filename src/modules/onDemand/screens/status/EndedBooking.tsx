/*
 * Explains to the patient how a booking failed and lists other doctors to turn to. The status
 * picks the text from `messages`, `getDeclineReason` reads a possible reason from the same
 * booking, and `ListOfSuggestedDoctors` receives the booking and campaign IDs. Hiding the banner
 * goes through the store, so components elsewhere can react to it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { store } from '@/core/store/store';

import { getDeclineReason, useIsBannerHidden } from '../../bookings';
import { ODBookingStatus } from '../../constants';
import type { ODBooking } from '../../schemas';
import { OnDemand } from '../../slice';
import { ListOfSuggestedDoctors } from './ListOfSuggestedDoctors';

/**
 * Part of the texts for declined and unanswered bookings. A change here alters both, while the
 * other two messages say nothing about refunds.
 */
const refundText =
  'We value your health and are investigating the situation. Rest assured, your payment has been automatically refunded.';
const thankYouText = 'We appreciate your patience and understanding.';

/**
 * Also decides which statuses count as ended here: adding an entry makes `EndedBooking` appear for
 * that status. For `unanswered`, the body consists of three paragraphs, because blank lines
 * surround `refundText`; for `declined` it is a single one.
 */
const messages: Record<number, { heading: ReactNode; body: string }> = {
  [ODBookingStatus.declined]: {
    heading: 'Request Declined',
    body: `Your doctor was unable to accept your request at this time. ${refundText} ${thankYouText}`,
  },
  [ODBookingStatus.cancelled]: {
    heading: 'Consultation Request Update',
    body:
      "We see that you've cancelled your request. We understand that circumstances can change. Whenever you're ready, we're here to help you connect with other available doctors.\n\n" +
      'We value your trust and are here to assist you with future bookings. Thank you for choosing our service.',
  },
  [ODBookingStatus.unanswered]: {
    heading: 'Consultation Update',
    body:
      `Your doctor was unable to respond to your inquiry within the expected time frame.\n\n${refundText}\n\n` +
      `We recommend rescheduling or seeking another available physician. ${thankYouText}`,
  },
  [ODBookingStatus.paymentExpired]: {
    heading: (
      <>
        Booking <Text xClass={['Headline3', 'crimson']}>Cancelled</Text>
      </>
    ),
    body:
      'Due to the expiration of the allotted payment completion time, your booking has been automatically cancelled.\n' +
      'If you still require an immediate consultation with a doctor, please proceed to book again.',
  },
};

/** Explains why a booking has failed, and suggests other doctors. */
export function EndedBooking({ booking }: { booking: ODBooking }) {
  // A booking without a `status` is looked up as 0. `campaignid` may be missing as well and is
  // passed on as undefined.
  const { _id: bookingID, status = 0, campaignid } = booking;
  // Called before the `return null` below, because a hook that runs in some renders only would
  // break React's hook order once the status changes.
  const isBannerHidden = useIsBannerHidden(bookingID);
  const message = messages[status];
  // Statuses without a message end here, so the caller can render this component without checking
  // the status first.
  if (!message) return null;
  // An empty or missing reason removes the whole block with its "Reason:" label, not just the
  // text.
  const declineReason = getDeclineReason(booking);
  // The banner above the tab bar shows the status of the booking. In `bannerVisibility`, true means hidden.
  const hideBanner = () => store.dispatch(OnDemand.setBannerVisibility({ bookingID, value: true }));
  // `isBannerHidden` affects the button alone. The explanation and the suggested doctors remain
  // after the banner is hidden, and the button has no counterpart here that shows the banner
  // again.
  return (
    <View style={styles.container}>
      <Text role="heading" xClass="Headline3">
        {message.heading}
      </Text>
      <Text xClass="Paragraph1">{message.body}</Text>
      {!!declineReason && (
        <View>
          <Text xClass="Body2">Reason:</Text>
          <Text xClass="Paragraph1">{declineReason}</Text>
        </View>
      )}
      <ListOfSuggestedDoctors bookingID={bookingID} campaignID={campaignid} />
      {!isBannerHidden && (
        <Button xClass="btn003Secondary" title="Hide Banner" onPress={hideBanner} style={styles.hideButton} />
      )}
    </View>
  );
}

/**
 * The button's margin of 6 adds to the gap of 10, so it sits 16 points below the suggestions.
 */
const styles = StyleSheet.create({
  container: { gap: 10 },
  hideButton: { alignSelf: 'center', flexShrink: 1, marginTop: 6 },
});
