import { useNavigation } from '@react-navigation/native';
import Clipboard from 'fluentui-emoji/icons/flat/clipboard.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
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

/** How many of the documents that the clinic wants before the visit are in. */
export function RequirementsCard({ visit }: { visit: Consultation }) {
  const navigation = useNavigation();
  const { requirements } = visit;
  if (!requirements || !isUpcoming(visit)) return null;
  const _requirementsInfo = requirementsDocumentsExtractor(requirements);
  const { submitted, length } = _requirementsInfo;
  const isDone = submitted === length;

  const open = () => {
    if (length && length > 1) {
      return navigation.navigate(ScreenNames.Requirements, { requirements, _requirementsInfo, viewOnly: isDone });
    }
    const url = requirements.url && isWebURL(requirements.url) ? requirements.url : settings.publicSiteURL;
    navigation.navigate(Viewers.WebViewScreen, { title: 'Requirements', url });
  };

  return (
    <ShadowPanel {...pressableGroupProps} onPress={open} style={styles.card}>
      <View style={styles.row}>
        <Clipboard aria-hidden width={40} height={40} />
        <Text xClass={['Title1', 'flex']}>{`${submitted ?? ''}/${length ?? ''} requirements completed`}</Text>
        <View style={styles.badge}>
          <StatusIcon drawing={isDone ? 'positive' : 'action'} color={isDone ? mountainGreen : crimson} size={22} />
        </View>
      </View>
      <Button
        xClass={isDone ? 'btn004Blue' : 'btn004Crimson'}
        style={styles.button}
        title={Language.get(isDone ? 'txt537' : 'txt484')}
        onPress={open}
      />
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { gap: 16, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  button: { alignSelf: 'stretch' },
  badge: { alignSelf: 'flex-start' },
});
