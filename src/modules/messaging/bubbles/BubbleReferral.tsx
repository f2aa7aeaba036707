/*
 * Parses a referral out of the message body and shows the referred doctor's name, picture and
 * title with two buttons. One opens the booking form with the doctor's tag. The other fetches the
 * doctor first and then, depending on the result, opens the profile, opens a modal for an inactive
 * doctor, or shows an error. A body that gives no referral falls back to the bubble for unknown
 * messages.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError } from '@/core/snackbar/showMessage';
import { namesCombinerArgs } from '@/core/text';
import { wait } from '@/core/waits';
import { findDoctorWithRetry } from '@/modules/directory/service';

import { DefaultBubble } from '../kit/DefaultBubble';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';
import { createReferralText, referralSchema } from './invitations';
import { BubbleButton } from './parts';

const minLoadingMs = 500;

/** A message in which a doctor refers the patient to another doctor. */
export function BubbleReferral(props: BubbleProps) {
  const navigation = useNavigation();
  const referral = referralSchema(props.currentMessage.msg);
  // Stays above the early return because React needs the same hooks in the same order on every
  // render. This is why the tag can be undefined here.
  const [openProfile, isOpeningProfile] = useOpenDoctorProfile(referral?.referredDrTag);
  if (!referral) return <UnknownBubble {...props} />;

  const { referredDrDesignation, referredDrFirstName, referredDrLastName, referredDrSuffix } = referral;
  const doctorName = namesCombinerArgs(
    referredDrDesignation,
    referredDrFirstName,
    referredDrLastName,
    referredDrSuffix,
  );
  const bookConsultation = () => {
    const params = { formType: 'BookingAppointment', usertag: referral.referredDrTag } as const;
    // With `pop`, navigation goes back to a `FormScreen` that is already in the stack instead of
    // pushing another one.
    navigation.navigate('FormScreen', params, { pop: true });
  };

  return (
    <DefaultBubble {...props}>
      <Text xClass="Paragraph1">{`${createReferralText(referral)}\n\nReferred Doctor:`}</Text>
      <Text xClass={['Paragraph1', 'bold']}>{doctorName}</Text>
      <View style={styles.card}>
        <DoctorAvatar size="larger" avatar_url={referral.referredDrImage} />
        <View style={styles.names}>
          <Text xClass="Title4">{doctorName}</Text>
          {referral.referredDrTitle ? <Text xClass={['Body3', 'gray400']}>{referral.referredDrTitle}</Text> : null}
        </View>
      </View>
      <BubbleButton xClass="btn004Blue" title="Book Consultation" onPress={bookConsultation} />
      <BubbleButton
        title="View Profile"
        loadingColor={Theme.Colors.brand.primary}
        isLoading={isOpeningProfile}
        onPress={openProfile}
      />
    </DefaultBubble>
  );
}

/** Returns a function that fetches and opens the doctor's profile, and whether this function is running. */
function useOpenDoctorProfile(usertag?: string) {
  const navigation = useNavigation();
  return useAsyncAction(async () => {
    if (!usertag) return;
    // Keep the button's loading state visible for a moment, even if the response is fast.
    await wait(minLoadingMs);
    // The value 'failed' keeps a rejected request apart from an empty result: the first shows an
    // error, the second opens the modal for an inactive doctor.
    const doctor = await findDoctorWithRetry(usertag).catch(() => 'failed' as const);
    // The patient may have left the chat during the wait and the fetch. Without this check, a late
    // result would open a screen or show an error somewhere else in the app.
    if (!navigation.isFocused()) return;
    if (doctor === 'failed') {
      showError('Sorry, there has been an error for your request');
    } else if (doctor) {
      navigation.navigate('Flow__NativeBooking/DoctorProfile', { data: doctor }, { pop: true, merge: true });
    } else {
      navigation.navigate('Modal__InactiveDoctor');
    }
  });
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 10,
    backgroundColor: 'white',
  },
  names: { flex: 1 },
});
