import { useNavigation } from '@react-navigation/native';
import Clipboard from 'fluentui-emoji/icons/flat/clipboard.svg';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { settings } from '@/core/config';
import { isWebURL } from '@/core/urls';
import { requirementsDocumentsExtractor } from '@/modules/appointments/groups/requirementsDocumentsExtractor';
import { isUpcoming } from '@/modules/appointments/groups/stages';
import { ScreenNames as Viewers } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';
import { StatusIcon } from '../status/StatusIcon';
import type { Consultation } from '../types';

const { crimson, mountainGreen } = Theme.Colors.brand;

/** Shows how many of the clinic's requested documents the patient has submitted. */
export function RequirementsCard({ appointment }: { appointment: Consultation }) {
  const navigation = useNavigation();
  const { requirements } = appointment;
  if (!requirements || !isUpcoming(appointment)) return null;
  const documentCounts = requirementsDocumentsExtractor(requirements);
  const { submitted: submittedCount, length: totalCount } = documentCounts;
  const hasAllDocuments = submittedCount === totalCount;

  const openDocumentList = () =>
    navigation.navigate(ScreenNames.Requirements, {
      requirements,
      _requirementsInfo: documentCounts,
      viewOnly: hasAllDocuments,
    });
  const openWebPage = () => {
    const { url } = requirements;
    const pageUrl = url && isWebURL(url) ? url : settings.publicSiteURL;
    navigation.navigate(Viewers.WebViewScreen, { title: 'Requirements', url: pageUrl });
  };
  const viewRequirements = Language.get('txt537');
  const submitDetails = Language.get('txt484');
  const hasSeveralDocuments = (totalCount ?? 0) > 1;
  const handlePress = hasSeveralDocuments ? openDocumentList : openWebPage;

  return (
    <ShadowPanel {...accessibleGroupProps} onPress={handlePress} style={styles.card}>
      <View style={styles.row}>
        <Clipboard aria-hidden width={40} height={40} />
        <Text xClass={['Title1', 'flex']}>{`${submittedCount ?? ''}/${totalCount ?? ''} requirements completed`}</Text>
        <View style={styles.statusIcon}>
          <StatusIcon
            name={hasAllDocuments ? 'positive' : 'action'}
            color={hasAllDocuments ? mountainGreen : crimson}
            size={22}
          />
        </View>
      </View>
      <Button
        xClass={hasAllDocuments ? 'btn004Blue' : 'btn004Crimson'}
        style={styles.button}
        title={hasAllDocuments ? viewRequirements : submitDetails}
        onPress={handlePress}
      />
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { gap: 16, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  button: { alignSelf: 'stretch' },
  statusIcon: { alignSelf: 'flex-start' },
});
