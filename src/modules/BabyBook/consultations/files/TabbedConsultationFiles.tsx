import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TabbedFiles } from '@/modules/files/myFiles/TabbedFiles';

import { ConsultationHistory } from '../history/ConsultationHistory';

const consultationsTab = {
  id: 'profile/consultation/history',
  label: 'Consultations',
  Content: ConsultationHistory,
};
const filesTab = { id: 'Tabbed/Files', label: 'All Files', Content: TabbedFiles };
const tabs = [consultationsTab, filesTab];

/** Only the selected tab is mounted, so a tab loses its state when the user selects the other tab. */
export function TabbedConsultationFiles({ route }: ScreenProps<'profile/TabbedConsultationFiles'>) {
  const [selectedTab, setSelectedTab] = useState<(typeof tabs)[number]>(consultationsTab);
  return (
    <PlainScreen ready disableScroll topBarType="default" headType="chevron" title="Consultation History">
      <TabMenu
        menus={tabs}
        selectedID={selectedTab.id}
        onPress={setSelectedTab}
        menuItemStyle={styles.tab}
        menuItemTextStyle={styles.label}
        menuItemTextFocusedStyle={styles.selectedLabel}
      />
      <selectedTab.Content route={route} />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  tab: { flexBasis: 0, justifyContent: 'center' },
  label: { color: '#A4A4A4' },
  selectedLabel: { color: Theme.Colors.brand.dodgerblue },
});
