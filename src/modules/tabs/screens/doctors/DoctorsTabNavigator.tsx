import { CommonActions, useNavigation } from '@react-navigation/native';
import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomTabbedActivityLoader } from '@/components/widgets/ActivityLoaderScreen';
import { TabMenu } from '@/components/widgets/TabMenu';
import { useTimeout } from '@/core/hooks/timers';
import { screenTracker } from '@/core/logging/logging';
import { AnalyticsScreenIDProvider } from '@/core/logging/screenID';
import type { ScreenProps } from '@/core/navigation/Route';
import { AnalyticsScreenIDs, DirectoryScreenNames } from '@/core/screenNames';
import { Language } from '@/texts/Language';

import { type DoctorsPage, DoctorsPages } from '../../routeNames';
import { TabTopBar } from '../TabTopBar';

type Props = ScreenProps<'Tabbed/Doctors'>;
type Page = { id: DoctorsPage; label: string; analyticsScreenID: string; getComponent: () => ComponentType<Props> };

const pages: [Page, ...Page[]] = [
  {
    id: DoctorsPages.Appointments,
    label: Language.get('txt007'),
    analyticsScreenID: 'DoctorsConsultations',
    getComponent: () => require('../appointments/AppointmentsScreen').AppointmentsScreen,
  },
  {
    id: DirectoryScreenNames.FindADoctor,
    label: 'Search',
    analyticsScreenID: AnalyticsScreenIDs.FindADoctor,
    getComponent: () => require('@/modules/directory/components/home/FindADoctorV2').FindADoctorV2,
  },
  {
    id: DoctorsPages.Doctors,
    label: Language.get('txt026'),
    analyticsScreenID: 'DoctorsMyDoctors',
    getComponent: () => require('./DoctorsScreen').DoctorsScreen,
  },
];

const pageNamed = (name?: string) => pages.find(({ id }) => id === name);

/** Consultations, the directory and one's own doctors. A page gets the tab's route. */
export function DoctorsTabNavigator({ route }: Props) {
  const { page, setPage, isReady } = usePage(route.params);
  const Body = isReady && page.getComponent();
  return (
    <View style={styles.screen}>
      <TabTopBar tailType="bookmark" />
      <TabMenu menus={pages} selectedID={page.id} onPress={setPage} />
      <AnalyticsScreenIDProvider screenID={page.analyticsScreenID}>
        {Body ? <Body route={route} /> : <BottomTabbedActivityLoader />}
      </AnalyticsScreenIDProvider>
    </View>
  );
}

function usePage(params: Props['route']['params']) {
  const navigation = useNavigation();
  const asked = pageNamed(params?.screen);
  const handedOn = params?.params;
  const [page, setPage] = useState(asked ?? pages[0]);
  const [isReady, setIsReady] = useState(false);

  useEffect(() => {
    if (!asked) return;
    setPage(asked);
    // Cleared, so that the same page can be asked for again.
    navigation.dispatch(CommonActions.setParams({ ...handedOn, screen: undefined, params: undefined }));
  }, [asked, handedOn, navigation]);

  useTimeout(400, () => setIsReady(true));

  useEffect(() => {
    if (isReady) screenTracker(page.analyticsScreenID);
  }, [isReady, page]);
  return { page, setPage, isReady };
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
});
