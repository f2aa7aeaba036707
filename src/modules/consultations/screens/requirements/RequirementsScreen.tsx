import { useNavigation } from '@react-navigation/native';
import Check from '@tabler/icons/filled/circle-check.svg';
import Alert from '@tabler/icons/outline/alert-circle.svg';
import Document from '@tabler/icons/outline/file-description.svg';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { settings } from '@/core/config';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isSecureURL } from '@/core/urls';
import { Language } from '@/texts/Language';

import type { ScreenNames } from '../../routeNames';

const { purple, green, carrotOrange } = Theme.Colors.brand;

/** Lists the documents that the clinic requests. The patient submits them on a web page. */
export function RequirementsScreen({ route }: ScreenProps<typeof ScreenNames.Requirements>) {
  const { requirements, _requirementsInfo: documentCounts, viewOnly } = route.params;
  const navigation = useNavigation();
  const openSubmissionPage = () => {
    const submissionUrl = requirements?.url ?? '';
    const pageUrl = isSecureURL(submissionUrl) ? submissionUrl : settings.publicSiteURL;
    navigation.navigate('Flow__Viewers/Webview', { url: pageUrl, title: 'Requirements' });
  };

  return (
    <PlainScreen ready headType="close" title="Requirements">
      <View style={styles.page}>
        <Headings
          heading={`${documentCounts?.submitted ?? 0}/${documentCounts?.length ?? 0} requirements completed`}
          subheading={Language.get('txt536')}
        />
        {requirements?.documents.map(({ doctype, name, submitted }) => (
          <ShadowPanel
            key={`${doctype} ${name}`}
            style={styles.card}
            onPress={viewOnly ? undefined : openSubmissionPage}
          >
            <Document aria-hidden width={48} height={48} color={purple} strokeWidth={1.2} />
            <Text xClass={['Title3', 'flex']} numberOfLines={2}>
              {name}
            </Text>
            <View role="img" aria-label={submitted ? 'Submitted' : 'Not submitted'} style={styles.statusIcon}>
              {submitted ? (
                <Check width={22} height={22} color={green} />
              ) : (
                <Alert width={22} height={22} color={carrotOrange} />
              )}
            </View>
          </ShadowPanel>
        ))}
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, padding: 20 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  statusIcon: { alignSelf: 'flex-start' },
});
