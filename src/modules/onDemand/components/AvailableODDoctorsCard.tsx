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
import { Faces } from './Faces';

const AnalyticsID = { banner: 'OnDemandBanner', button: 'ConsultButton' };

/** The way to the doctors who can be consulted right now. */
export function AvailableODDoctorsCard(props: AdvertisedProps) {
  const navigation = useNavigation();
  const origin = useAnalyticsScreenID(`_${AnalyticsID.banner}`);
  const doctors = useODDoctorsFetcher().doctorsList.slice(0, useODDoctorPreviewCount());
  const tag = useODBannerTagText();
  const open = (clicked?: string) => {
    logAdvertisementOpened(props);
    logPress(clicked);
    navigation.navigate(ScreenNames.Specialties, { searchText: '' });
  };
  return (
    // Keyboards and screen readers take the button inside.
    <ShadowPanel role="none" accessible={false} focusable={false} onPress={() => open(origin)} style={styles.card}>
      {doctors.length > 0 && <Faces hits={doctors} />}
      <View style={styles.row}>
        <View style={styles.words}>
          {!!tag && (
            <Text xClass="Label2" style={styles.tag}>
              {tag}
            </Text>
          )}
          <Text role="heading" xClass="Title3">
            Connect with a healthcare professional now
          </Text>
          <Text xClass={['Paragraph2', 'gray400']}>Consult with a provider available now within 10 minutes</Text>
        </View>
        <View style={doctors.length > 0 && styles.raised}>
          <ColorIllustration picture={Doctor} badge={Camera} ground="#EAFAF3" size={60} />
        </View>
      </View>
      <Button
        xClass="btn004Green"
        title="CONSULT NOW"
        analyticsID={`${origin}_${AnalyticsID.button}`}
        onPress={open}
        style={styles.button}
      />
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { flexGrow: 1, gap: 10, padding: 16, borderRadius: 10 },
  row: { flexGrow: 1, flexDirection: 'row', gap: 6 },
  words: { flex: 1, gap: 5 },
  tag: { fontSize: 11, color: '#009B59' },
  raised: { marginTop: -25 },
  button: { width: '100%' },
});
