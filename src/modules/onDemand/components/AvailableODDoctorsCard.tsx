/*
 * Shows a card that leads to the list of specialties, with pictures of some available doctors if
 * there are any. The doctors come from the shared context, while the tag text and the number of
 * pictures come from feature flags. The card and its button open the same screen and log the same
 * advertisement, but they report the press in different ways.
 */
import { useNavigation } from '@react-navigation/native';
import Camera from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import Doctor from 'fluentui-emoji/icons/flat/woman-health-worker-default.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { type AdvertisedProps, logAdvertisementOpened } from '@/core/logging/advertisements';
import { logPress } from '@/core/logging/logging';
import { useAnalyticsScreenID } from '@/core/logging/screenID';

import { useODBannerTagText, useODDoctorPreviewCount } from '../available/flag';
import { useODDoctorsFetcher } from '../available/useODSpecialties';
import { ScreenNames } from '../routeNames';
import { DoctorAvatars } from './DoctorAvatars';

const AnalyticsID = { banner: 'OnDemandBanner', button: 'ConsultButton' };

/** Advertises online consultations with the doctors who are available now. */
export function AvailableODDoctorsCard(props: AdvertisedProps) {
  const navigation = useNavigation();
  // The card's ID is also the prefix of the button's ID, which ends in
  // `_OnDemandBanner_ConsultButton`. Changing it renames both in the analytics.
  const analyticsID = useAnalyticsScreenID(`_${AnalyticsID.banner}`);
  // This hook does more than read: while the screen is focused, it also allows the provider to
  // fetch and poll the doctors. The list is empty until a fetch has succeeded, and the card then
  // appears without avatars.
  const { doctorsList } = useODDoctorsFetcher();
  const previewCount = useODDoctorPreviewCount();
  // The provider joins the lists specialty by specialty, so the preview favours the first ones.
  // With a count of 5 and ten doctors in the first list, all five pictures come from that
  // specialty. A shorter list is shown whole.
  const doctors = doctorsList.slice(0, previewCount);
  const tagText = useODBannerTagText();

  const openSpecialties = () => navigation.navigate(ScreenNames.Specialties, { searchText: '' });
  const handleCardPress = () => {
    logAdvertisementOpened(props);
    logPress(analyticsID);
    openSpecialties();
  };
  // The button logs the press itself, so don't call `logPress` here.
  const handleButtonPress = () => {
    // The advertisement has to be logged here too, because `handleCardPress` doesn't run for this
    // handler.
    logAdvertisementOpened(props);
    openSpecialties();
  };
  return (
    // The button does the same as the card, so screen readers skip the card.
    <ShadowPanel role="none" accessible={false} focusable={false} onPress={handleCardPress} style={styles.card}>
      {doctors.length > 0 && <DoctorAvatars doctors={doctors} />}
      <View style={styles.content}>
        <View style={styles.texts}>
          {!!tagText && (
            <Text xClass="Label2" style={styles.tag}>
              {tagText}
            </Text>
          )}
          <Text role="heading" xClass="Title3">
            Connect with a healthcare professional now
          </Text>
          <Text xClass={['Paragraph2', 'gray400']}>Consult with a provider available now within 10 minutes</Text>
        </View>
        <View style={doctors.length > 0 && styles.raisedIllustration}>
          <ColorIllustration picture={Doctor} badge={Camera} blobColor="#EAFAF3" size={60} />
        </View>
      </View>
      <Button
        xClass="btn004Green"
        title="CONSULT NOW"
        analyticsID={`${analyticsID}_${AnalyticsID.button}`}
        onPress={handleButtonPress}
        style={styles.button}
      />
    </ShadowPanel>
  );
}

/**
 * `raisedIllustration` pulls the picture up by 25 towards the row of avatars. It applies only when
 * that row exists, as the picture would otherwise move into the card's top padding.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, gap: 10, padding: 16, borderRadius: 10 },
  content: { flexGrow: 1, flexDirection: 'row', gap: 6 },
  texts: { flex: 1, gap: 5 },
  tag: { fontSize: 11, color: '#009B59' },
  raisedIllustration: { marginTop: -25 },
  button: { width: '100%' },
});
