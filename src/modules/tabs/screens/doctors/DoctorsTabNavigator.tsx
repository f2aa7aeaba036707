import { CommonActions, useNavigation } from '@react-navigation/native';
import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomTabbedActivityLoader } from '@/components/widgets/ActivityLoaderScreen';
import { TabMenu } from '@/components/widgets/TabMenu';
import { useHasElapsed } from '@/core/hooks/timers';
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

const findPage = (pageId?: string) => pages.find(({ id }) => id === pageId);

const pageRenderDelayMs = 400;

/** The Doctors tab: the account's consultations, the search for doctors, and the account's doctors. */
export function DoctorsTabNavigator({ route }: Props) {
  const { selectedPage, selectPage } = useSelectedPage(route.params);
  // The tab opens faster if its page renders after a delay.
  const canRenderPage = useHasElapsed(pageRenderDelayMs);
  useEffect(() => {
    if (canRenderPage) screenTracker(selectedPage.analyticsScreenID);
  }, [canRenderPage, selectedPage]);
  const PageComponent = canRenderPage && selectedPage.getComponent();
  return (
    <View style={styles.screen}>
      <TabTopBar tailType="bookmark" />
      <TabMenu menus={pages} selectedID={selectedPage.id} onPress={selectPage} />
      <AnalyticsScreenIDProvider screenID={selectedPage.analyticsScreenID}>
        {PageComponent ? <PageComponent route={route} /> : <BottomTabbedActivityLoader />}
      </AnalyticsScreenIDProvider>
    </View>
  );
}

/**
 * Returns the page that the patient or another screen has selected last. Another screen selects a page with the route
 * params `screen` (the page) and `params` (the page's own params).
 */
function useSelectedPage(routeParams: Props['route']['params']) {
  const navigation = useNavigation();
  const requestedPage = findPage(routeParams?.screen);
  const pageParams = routeParams?.params;
  const [selectedPage, selectPage] = useState(requestedPage ?? pages[0]);

  useEffect(() => {
    if (!requestedPage) return;
    selectPage(requestedPage);
    // The state now contains the page. Clear the request, so that another screen can request the same page again.
    const clearedRequest = { screen: undefined, params: undefined };
    // The page reads its own params from the top level of the route params.
    navigation.dispatch(CommonActions.setParams({ ...pageParams, ...clearedRequest }));
  }, [requestedPage, pageParams, navigation]);
  return { selectedPage, selectPage };
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
});
