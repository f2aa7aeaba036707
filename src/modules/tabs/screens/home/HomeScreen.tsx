import { type ComponentRef, memo, type RefObject, useRef, useState } from 'react';
import { type RefreshControlProps, ScrollView, StyleSheet, View } from 'react-native';

import { BelowTheFold } from '@/components/layout/BelowTheFold';
import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { useScrolling } from '@/core/hooks/useScrolling';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import type { ScreenProps } from '@/core/navigation/Route';
import { SupportWarning } from '@/core/support/SupportWarning';
import { CodePushSyncRenderlessComponent } from '@/core/version/CodePushSyncRenderlessComponent';
import { NewVersion } from '@/core/version/NewVersion';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
import { HomeScreenCampaignCarousel } from '@/modules/campaigns/components/HomeScreenCampaignCarousel';
import { WomensHealthSection } from '@/modules/campaigns/components/WomensHealthSection';
import { DirectoryCardsCarousel } from '@/modules/doctors/components/carousel/DirectoryCardsCarousel';
import { HMODirectEntryBanner } from '@/modules/HMODirect/components/HMODirectEntryBanner';
import { useBabiesRefresh } from '@/modules/healthRecords/babies/useBabies';
import { BabyCard } from '@/modules/healthRecords/components/card/BabyCard';
import { OnboardingBanner } from '@/modules/healthRecords/components/onboarding/OnboardingBanner';
import { VavadaRazirAvaziBanner } from '@/modules/programs/components/VavadaRazirAvaziBanner';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { usePullToRefresh } from '../../usePullToRefresh';
import { TabTopBar } from '../TabTopBar';
import { Consultations__HomeScreen } from './consultations/Consultations__HomeScreen';
import { ExploreTiles } from './ExploreTiles';
import { InviteCodeBanner } from './InviteCodeBanner';
import { IncorrectTimeBanner } from './notices/IncorrectTimeBanner';
import { LoyaltyPointsBanner } from './notices/LoyaltyPointsBanner';
import { NotificationPermission } from './notices/NotificationPermission';
import { PersonalSection } from './PersonalSection';
import { SearchBlock } from './SearchBlock';
import { DispatchBookingConfig, MessagesRefresher, PharmacyLoader, UnverifiedRecordsOffer } from './startTasks';

const inset = 20;
const gap = 24;

/** The first tab. It stays as long as the tabs do, so what has to happen once after a start stands here too. */
export function HomeScreen({ route }: ScreenProps<'Tabbed/Home'>) {
  const frame = useRef<ComponentRef<typeof View>>(null);
  const touchedAt = useRef(0);
  const noteTouch = () => {
    touchedAt.current = Date.now();
    return false;
  };
  return (
    <View ref={frame} collapsable={false} onStartShouldSetResponderCapture={noteTouch} style={styles.screen}>
      <TabTopBar />
      <CodePushSyncRenderlessComponent />
      <AppointmentsFetcher />
      <UnverifiedRecordsOffer />
      <DispatchBookingConfig />
      <MessagesRefresher />
      <SearchBlock />
      <Sections frame={frame} touchedAt={touchedAt} onboarding={route.params?.onboarding} />
    </View>
  );
}

type SectionsProps = {
  frame: RefObject<ComponentRef<typeof View> | null>;
  touchedAt: RefObject<number>;
  onboarding?: boolean;
};

/** Drawn again whenever a scroll begins or ends, so what needn't know of that stands apart. */
function Sections({ frame, touchedAt, onboarding }: SectionsProps) {
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const { scrolling, scrollProps } = useScrolling();
  const [dimensionKey, setDimensionKey] = useState('');
  const sight = { scrollRef: frame, isScrollViewParentScrolling: scrolling, dimensionKey };

  return (
    <ScrollView
      ref={scroll}
      {...scrollProps}
      scrollEnabled={!onboarding}
      showsVerticalScrollIndicator={false}
      refreshControl={<Pull />}
      // In a browser a covered screen has no size.
      onContentSizeChange={(width, height) => width && setDimensionKey(`${width}_${height}`)}
      contentContainerStyle={styles.content}
    >
      <SupportWarning />
      <NewVersion />
      <PersonalSection gap={gap} touchedAt={touchedAt}>
        <OnboardingBanner {...sight} style={styles.pulledOut} />
        <OwnCards scroll={scroll} onboarding={onboarding} />
      </PersonalSection>
      <DirectoryCardsCarousel _viewSource="home" bleedSize={inset} {...sight} />
      <BelowTheFold>
        <Offers {...sight} />
      </BelowTheFold>
      <BottomBarFiller style={styles.filler} />
    </ScrollView>
  );
}

/** The scroll view may wrap itself in this, and hands it its style then. */
function Pull(given: Pick<RefreshControlProps, 'style' | 'children'>) {
  const appointments = usePullToRefresh();
  const babies = useBabiesRefresh();
  function pull() {
    appointments.onRefresh();
    babies.refresh();
  }
  return <RefreshControl {...given} refreshing={appointments.refreshing} onRefresh={pull} />;
}

type OwnCardsProps = { scroll: RefObject<ComponentRef<typeof ScrollView> | null>; onboarding?: boolean };

const OwnCards = memo(function OwnCards({ scroll, onboarding }: OwnCardsProps) {
  return (
    <>
      <HMODirectEntryBanner />
      <NotificationPermission />
      <IncorrectTimeBanner />
      <LoyaltyPointsBanner />
      <PharmacyLoader />
      <Consultations__HomeScreen />
      <BabyCard scrollRef={scroll} onboarding={onboarding} />
    </>
  );
});

/** A component of its own, so that their code isn't read before the first frame either. */
const Offers = (sight: ScrollVisibility) => (
  <>
    <HomeScreenCampaignCarousel _viewSource="home" bleedSize={inset} {...sight} />
    <View style={styles.wide}>
      <WomensHealthSection featuredVideoProps={sight} />
    </View>
    <ExploreTiles />
    <VavadaRazirAvaziBanner {...sight} />
    <InviteCodeBanner />
  </>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, gap, padding: inset },
  pulledOut: { marginHorizontal: -inset, marginTop: -inset },
  wide: { marginHorizontal: -inset },
  filler: { marginTop: -gap },
});
