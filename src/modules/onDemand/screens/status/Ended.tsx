/*
 * Tells the patient why a request ended without a consultation and suggests other doctors. The
 * booking's status selects a heading and body from `endings`, and `reasonOfRefusal` may add a
 * reason. The button records in the store, under the booking ID, that the banner is hidden.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { store } from '@/core/store/store';

import { reasonOfRefusal, useIsBannerHidden } from '../../bookings';
import { ODBookingStatus } from '../../constants';
import type { ODBooking } from '../../replies';
import { OnDemand } from '../../slice';
import { ListOfSuggestedDoctors } from './ListOfSuggestedDoctors';

/**
 * Used for declined and unanswered requests only. The texts for cancelled requests and expired
 * payments promise no refund.
 */
const refunded =
  'We value your health and are investigating the situation. Rest assured, your payment has been automatically refunded.';
const thanks = 'We appreciate your patience and understanding.';

/**
 * The key type is any number, so the compiler does not demand an entry for each status. A status
 * without one makes `Ended` render nothing. Headings are nodes rather than strings so that a
 * single word can be coloured.
 */
const endings: Record<number, { heading: ReactNode; body: string }> = {
  [ODBookingStatus.declined]: {
    heading: 'Request Declined',
    body: `Your doctor was unable to accept your request at this time. ${refunded} ${thanks}`,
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
      `Your doctor was unable to respond to your inquiry within the expected time frame.\n\n${refunded}\n\n` +
      `We recommend rescheduling or seeking another available physician. ${thanks}`,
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

/** Why a request came to nothing, and whom to ask instead. */
export function Ended({ booking }: { booking: ODBooking }) {
  // `status` is optional in the reply, so 0 stands in to give the lookup a number.
  const { _id: bookingID, status = 0, campaignid } = booking;
  // This hook must stay above the early return. React needs the same hooks on each render, and a
  // booking can change from a status without an entry to one that has it.
  const isHidden = useIsBannerHidden(bookingID);
  const ending = endings[status];
  if (!ending) return null;
  // May be empty. The `!!` below then yields false instead of an empty string, which React Native
  // does not accept directly inside a `View`.
  const reason = reasonOfRefusal(booking);
  // `true` hides the banner, although the action's name suggests the opposite. This block itself
  // stays visible; just the button depends on `isHidden`.
  const hide = () => store.dispatch(OnDemand.setBannerVisibility({ bookingID, value: true }));
  return (
    <View style={styles.block}>
      <Text role="heading" xClass="Headline3">
        {ending.heading}
      </Text>
      <Text xClass="Paragraph1">{ending.body}</Text>
      {!!reason && (
        <View>
          <Text xClass="Body2">Reason:</Text>
          <Text xClass="Paragraph1">{reason}</Text>
        </View>
      )}
      <ListOfSuggestedDoctors bookingID={bookingID} campaignID={campaignid} />
      {!isHidden && <Button xClass="btn003Secondary" title="Hide Banner" onPress={hide} style={styles.hide} />}
    </View>
  );
}

/**
 * `gap` separates only children that are rendered, so a missing reason leaves no hole.
 */
const styles = StyleSheet.create({ block: { gap: 10 }, hide: { alignSelf: 'center', flexShrink: 1, marginTop: 6 } });
