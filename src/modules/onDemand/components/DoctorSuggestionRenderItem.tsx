/*
 * Presents one search result as a card with two ways forward: the doctor's profile, or the booking
 * of an immediate consultation. The campaign ID selects the consultation whose price appears on
 * the second button. Both ways pass on the ID of an earlier booking, so it isn't lost when the
 * patient looks at the profile first.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { formatPrice } from '@/core/money';
import { bookingUserMaker } from '@/modules/directory/doctorTexts';
import type { DoctorSearchResult } from '@/modules/directory/types';
import { getScreenParamsPayload } from '@/modules/doctors/booking';
import { Language } from '@/texts/Language';

import { getConsultationFee } from '../sessions';

type Props = {
  doctorItem: DoctorSearchResult;
  /**
   * Determines the price on the button and goes into the new booking. It is optional, and the card
   * works without it.
   */
  campaignID?: string;
  /** The failed booking from which the patient's details are copied to the form for the new booking. */
  bookingID?: string;
};

/** The card of a doctor who is available now. */
export function DoctorSuggestionRenderItem({ doctorItem: { _source: doctor, _setup }, campaignID, bookingID }: Props) {
  const navigation = useNavigation();
  const { name, avatar } = bookingUserMaker(doctor, !doctor.hideSalutation);
  const { titlesAndSpecialties, yearsOfExperience } = _setup;
  // Starts with a space because it follows the number, which is a separate bold text: 1 gives "1
  // year of experience" and 5 gives "5 years of experience". For 0 the whole line is left out, so
  // the singular form never appears with it.
  const experienceText = ` year${yearsOfExperience > 1 ? 's' : ''} of experience`;
  // A doctor can have several campaigns, so the fee must come from the one with this ID. The
  // result is undefined if the doctor has no session or no campaign matches, and the button then
  // shows no price.
  const consultation = doctor.onDemandSession?.campaigns.find(({ campaignid }) => campaignid === campaignID);
  // The line break puts the price below the words on the button.
  const consultTitle = consultation ? `Consult Now\n${formatPrice(getConsultationFee(consultation))}` : 'Consult Now';
  // Passes on the `campaignID` from the props, even if no consultation was found for it above.
  const bookConsultation = () =>
    navigation.dispatch(getScreenParamsPayload(doctor, { isConsultNow: true, bookingID, campaignID }));
  return (
    <ShadowPanel role="group" aria-label={name} style={styles.card}>
      <View style={styles.doctor}>
        <DoctorAvatar sizeContext="emphasized" size="smaller" avatar_url={avatar} gender={doctor.gender} />
        <View style={styles.texts}>
          <Text xClass="_titleMedium">{name}</Text>
          {!!titlesAndSpecialties && (
            <Text xClass="Body3" numberOfLines={2}>
              {titlesAndSpecialties}
            </Text>
          )}
          {yearsOfExperience > 0 && (
            <Text xClass="Body3" numberOfLines={2}>
              <Text xClass="Body5">{yearsOfExperience}</Text>
              {experienceText}
            </Text>
          )}
        </View>
      </View>
      <View style={styles.buttons}>
        <Button
          xClass="btn005Left"
          title={Language.get('txt926')}
          onPress={() => navigation.navigate('Flow__NativeBooking/DoctorProfile', { data: doctor, bookingID })}
        />
        <Button xClass={['btn005Right', 'green']} title={consultTitle} onPress={bookConsultation} />
      </View>
    </ShadowPanel>
  );
}

/**
 * The card has no padding, so that the row of buttons reaches its edges. The part with the
 * doctor's details brings its own padding of 16 instead.
 */
const styles = StyleSheet.create({
  card: { width: '100%', padding: 0 },
  doctor: { flexDirection: 'row', gap: 12, padding: 16 },
  texts: { flex: 1, minHeight: 75, gap: 4 },
  buttons: { flexDirection: 'row' },
});
