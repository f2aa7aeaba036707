import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TabbedFiles } from '@/modules/files/myFiles/TabbedFiles';

import { ConsultationHistory } from '../history/ConsultationHistory';

const history = { id: 'profile/consultation/history', label: 'Consultations', Content: ConsultationHistory };
const tabs = [history, { id: 'Tabbed/Files', label: 'All Files', Content: TabbedFiles }];

/** Only the selected tab is alive, and it starts afresh each time. */
export function TabbedConsultationFiles({ route }: ScreenProps<'profile/TabbedConsultationFiles'>) {
  const [tab, setTab] = useState<(typeof tabs)[number]>(history);
  return (
    <PlainScreen ready disableScroll topBarType="default" headType="chevron" title="Consultation History">
      <TabMenu
        menus={tabs}
        selectedID={tab.id}
        onPress={setTab}
        menuItemStyle={styles.tab}
        menuItemTextStyle={styles.label}
        menuItemTextFocusedStyle={styles.selected}
      />
      <tab.Content route={route} />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  tab: { flexBasis: 0, justifyContent: 'center' },
  label: { color: '#A4A4A4' },
  selected: { color: Theme.Colors.brand.dodgerblue },
});
