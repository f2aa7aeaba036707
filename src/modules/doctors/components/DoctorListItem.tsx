/*
 * Renders the card of one doctor with an avatar, texts and a footer. Pressing the card opens the
 * doctor's profile. The footer is a notice about unclaimed profiles, a notice that the doctor is
 * deleted, or the buttons for booking and chat. Booking counts as blocked unless the caller says
 * otherwise.
 */
import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { VW } from '@/components/theme/Typography';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { tokenStringPluralization } from '@/core/text';
import { isDoctorDeleted } from '@/modules/queueTokens/people/isDoctorDeleted';
import type { Doctor } from '@/modules/queueTokens/types';

import { showDoctorUnavailableSnackbar } from '../booking';
import { DoctorDeletedNotice, DoctorNotice } from './DoctorNotice';

type Props = {
  /**
   * Without this value, the component renders nothing.
   */
  doctorData?: Partial<Doctor>;
  /**
   * The profile opens with this id, but the booking form opens with `doctorData.id`.
   */
  doctorID?: string;
  /**
   * Only the number of entries matters. With at least one, the notice replaces the buttons.
   */
  unclaimedProfiles?: readonly unknown[];
  /**
   * True by default, so "BOOK" leads to the form only if the caller passes false.
   */
  bookingBlocked?: boolean;
  canChat?: boolean;
  onPressChat?: () => void;
  /** Called when "BOOK" is pressed. By default, the booking form opens. */
  bookButton?: () => void;
};

/** With these options, `navigate` goes back to a screen that is already open. */
const reuseOpenScreen = { merge: true, pop: true };

/** An item in the list of doctors who have a record of one of the account's patients. */
export const DoctorListItem = memo(function DoctorListItem(props: Props) {
  const { doctorData: doctor, doctorID, unclaimedProfiles = [], bookingBlocked = true } = props;
  const navigation = useNavigation();
  // This return has to stay below `useNavigation`, because React requires the same hooks in the
  // same order on each render.
  if (!doctor) return null;
  const isDeleted = isDoctorDeleted(doctor);
  // For a doctor who isn't deleted, this is false, which React Native ignores as a style.
  const fadedStyle = isDeleted && styles.faded;

  const openProfile = () => navigation.navigate('DoctorProfile', { doctorID }, reuseOpenScreen);
  const openBookingForm = () =>
    navigation.navigate('FormScreen', { doctorID: doctor.id, formType: 'BookingAppointment' }, reuseOpenScreen);
  // A `bookButton` from the caller replaces the navigation completely. Neither of the two runs
  // while booking is blocked, because the footer then passes the snackbar function instead.
  const handleBook = props.bookButton ?? openBookingForm;

  // The order of the checks decides what is shown. Unclaimed profiles come before the deletion, so
  // a deleted doctor with two of them gets "2 unverified profiles", and pressing that notice opens
  // the profile. With a count of 0, the next check applies.
  const renderFooter = () => {
    const unclaimedCount = unclaimedProfiles.length;
    if (unclaimedCount) {
      const noticeText = `${unclaimedCount} unverified ${tokenStringPluralization(unclaimedCount)}`;
      return <DoctorNotice text={noticeText} onPress={openProfile} />;
    }
    if (isDeleted) return <DoctorDeletedNotice />;
    return (
      <BookAndChatButtons
        isBookingBlocked={bookingBlocked}
        canChat={props.canChat}
        onPressChat={props.onPressChat}
        onPressBook={bookingBlocked ? showDoctorUnavailableSnackbar : handleBook}
      />
    );
  };
  return (
    <ShadowPanel {...accessibleGroupProps} onPress={openProfile} style={styles.card}>
      <DoctorAvatar
        sizeContext="emphasized"
        size="smallest"
        avatar_url={doctor.profile_url}
        gender={doctor.gender}
        style={fadedStyle}
      />
      <View style={styles.textsAndFooter}>
        <View style={fadedStyle}>
          {/* Screen readers and the keyboard skip the card, so they open the profile with this element. */}
          <Touchable onPress={openProfile} style={styles.texts}>
            <Text xClass="Title3">{doctor.displayname || doctor.name}</Text>
            <Text xClass={['Body3', 'gray400']}>{doctor.mainspecialty}</Text>
          </Touchable>
        </View>
        {renderFooter()}
      </View>
    </ShadowPanel>
  );
});

type ButtonsProps = {
  onPressBook: () => void;
  isBookingBlocked: boolean;
  canChat?: boolean;
  onPressChat?: () => void;
};

/**
 * `isBookingBlocked` changes only the look of the button. The caller has to pass an `onPressBook`
 * that fits it.
 */
function BookAndChatButtons({ onPressBook, isBookingBlocked, canChat, onPressChat }: ButtonsProps) {
  return (
    <View style={styles.buttons}>
      <Button
        // The button only looks disabled. Pressing it still shows that the doctor is unavailable.
        xClass={isBookingBlocked ? ['btn003Primary', 'disabled'] : 'btn003Primary'}
        title="BOOK"
        style={styles.button}
        textStyle={styles.buttonText}
        onPress={onPressBook}
      />
      {canChat && (
        <Button
          xClass={['btn003Primary', 'transparent']}
          title="CHAT"
          style={styles.button}
          textStyle={[styles.buttonText, styles.chatButtonText]}
          onPress={onPressChat}
        />
      )}
    </View>
  );
}

/**
 * `faded` applies to the avatar and the texts but not to the footer, so the notice about a deleted
 * doctor stays fully visible.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 15, padding: 15, borderRadius: 14 },
  textsAndFooter: { flex: 1 },
  faded: { opacity: 0.5 },
  texts: { minHeight: 70, gap: 3, paddingVertical: 8 },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { minWidth: 90, height: 30 },
  buttonText: { fontSize: VW(null, 13), fontWeight: '500' },
  chatButtonText: { color: Theme.Colors.brand.primary },
});
