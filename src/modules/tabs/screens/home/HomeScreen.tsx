import { type ComponentRef, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { useScrolling } from '@/core/hooks/useScrolling';
import type { ScreenProps } from '@/core/navigation/Route';
import { SupportWarning } from '@/core/support/SupportWarning';
import { CodePushSyncRenderlessComponent } from '@/core/version/CodePushSyncRenderlessComponent';
import { NewVersion } from '@/core/version/NewVersion';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
import { HomeScreenCampaignCarousel } from '@/modules/campaigns/components/HomeScreenCampaignCarousel';
import { WomensHealthSection } from '@/modules/campaigns/components/WomensHealthSection';
import { DirectoryCardsCarousel } from '@/modules/doctors/components/carousel/DirectoryCardsCarousel';
import { HMODirectEntryBanner } from '@/modules/HMODirect/components/HMODirectEntryBanner';
import { BabyCard } from '@/modules/healthRecords/components/card/BabyCard';
import { OnboardingBanner } from '@/modules/healthRecords/components/onboarding/OnboardingBanner';
import { VavadaRazirAvaziBanner } from '@/modules/programs/components/VavadaRazirAvaziBanner';
import { RefreshControl } from '@/platform/RefreshControl';

import { usePullForAppointments } from '../appointments/usePullForAppointments';
import { TabTopBar } from '../TabTopBar';
import { Consultations__HomeScreen } from './consultations/Consultations__HomeScreen';
import { ExploreTiles } from './ExploreTiles';
import { InviteCodeBanner } from './InviteCodeBanner';
import { IncorrectTimeBanner } from './notices/IncorrectTimeBanner';
import { LoyaltyPointsBanner } from './notices/LoyaltyPointsBanner';
import { NotificationPermission } from './notices/NotificationPermission';
import { SearchBlock } from './SearchBlock';
import {
  DispatchBookingConfig,
  MessagesRefresher,
  PharmacyLoader,
  Renderless__UnverifiedApptConfirmationTokensFetcher,
  Renderless__UnverifiedTokensFetcher,
} from './startTasks';

const inset = 20;
const gap = 24;

/** The first tab. It stays as long as the tabs do, so what has to happen once after a start stands here too. */
export function HomeScreen({ route }: ScreenProps<'Tabbed/Home'>) {
  const frame = useRef<ComponentRef<typeof View>>(null);
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const { scrolling, scrollProps } = useScrolling();
  const [dimensionKey, setDimensionKey] = useState('');
  /** By these a section finds out whether it is in sight. */
  const visibility = { scrollRef: frame, isScrollViewParentScrolling: scrolling, dimensionKey };

  return (
    <View ref={frame} collapsable={false} style={styles.screen}>
      <TabTopBar />
      <CodePushSyncRenderlessComponent />
      <MessagesRefresher />
      <AppointmentsFetcher />
      <Renderless__UnverifiedApptConfirmationTokensFetcher />
      <DispatchBookingConfig />
      <Renderless__UnverifiedTokensFetcher />
      <SearchBlock />
      <ScrollView
        ref={scroll}
        {...scrollProps}
        scrollEnabled={!route.params?.onboarding}
        showsVerticalScrollIndicator={false}
        refreshControl={<RefreshControl {...usePullForAppointments()} />}
        onContentSizeChange={(width, height) => setDimensionKey(`${width}_${height}`)}
        contentContainerStyle={styles.content}
      >
        <SupportWarning />
        <NewVersion />
        <OnboardingBanner {...visibility} style={styles.pulledOut} />
        <HMODirectEntryBanner />
        <NotificationPermission />
        <IncorrectTimeBanner />
        <LoyaltyPointsBanner />
        <PharmacyLoader />
        <Consultations__HomeScreen />
        <BabyCard scrollRef={scroll} onboarding={route.params?.onboarding} />
        <DirectoryCardsCarousel _viewSource="home" bleedSize={inset} {...visibility} />
        <HomeScreenCampaignCarousel _viewSource="home" bleedSize={inset} {...visibility} />
        <View style={styles.wide}>
          <WomensHealthSection featuredVideoProps={visibility} />
        </View>
        <ExploreTiles />
        <VavadaRazirAvaziBanner {...visibility} />
        <InviteCodeBanner />
        <BottomBarFiller style={styles.filler} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, gap, padding: inset },
  pulledOut: { marginHorizontal: -inset, marginTop: -inset },
  wide: { marginHorizontal: -inset },
  filler: { marginTop: -gap },
});
