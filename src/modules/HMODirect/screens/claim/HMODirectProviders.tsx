import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { KnownHMOPartners } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { ZirariraEntryBanner } from '../../zirarira/ZirariraEntryBanner';

/**
 * Lets the patient choose the insurer of a health card, to sign in with the card or to add it to the account. The
 * insurers on this screen don't depend on a feature flag.
 */
export function HMODirectProviders() {
  const navigation = useNavigation();
  return (
    <PlainScreen ready>
      <View style={styles.page}>
        <Text role="heading" xClass="Headline" style={styles.title}>
          Medical Benefits
        </Text>
        <Text xClass="Paragraph2" style={styles.introduction}>
          Access and enjoy the medical benefits provided to you through Tessaline.
        </Text>
        <Text role="heading" xClass="Title3">
          Choose your provider
        </Text>
        <ZirariraEntryBanner
          overrideShow
          onPress={() => navigation.navigate(ScreenNames.claim, { partnercode: KnownHMOPartners.zirarira })}
        />
        <View style={styles.footer}>
          <Text xClass={['Body5', 'textCenter']}>Can’t find your provider?</Text>
          <Text xClass={['Paragraph2', 'textCenter']}>
            Contact your company HR or call your health card hotline to inquire about Tessaline Medical Benefits
          </Text>
        </View>
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 12, padding: 20 },
  title: { fontSize: 32 },
  introduction: { marginBottom: 20, color: 'rgba(0, 0, 0, 0.6)' },
  footer: { flexGrow: 1, justifyContent: 'flex-end', gap: 6, paddingVertical: 20 },
});
