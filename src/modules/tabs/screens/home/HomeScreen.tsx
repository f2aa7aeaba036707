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

import { useAppointmentsRefresh } from '../../useAppointmentsRefresh';
import { TabTopBar } from '../TabTopBar';
import { Consultations__HomeScreen } from './consultations/Consultations__HomeScreen';
import { ExploreTiles } from './ExploreTiles';
import { InviteCodeBanner } from './InviteCodeBanner';
import { IncorrectTimeBanner } from './notices/IncorrectTimeBanner';
import { LoyaltyPointsBanner } from './notices/LoyaltyPointsBanner';
import { NotificationPermission } from './notices/NotificationPermission';
import { PersonalSection } from './PersonalSection';
import { SearchBlock } from './SearchBlock';
import { DispatchBookingConfig, MessagesRefresher, PharmacyLoader, UnverifiedRecordsCheck } from './startTasks';

const inset = 20;
const sectionGap = 24;

type ViewRef = RefObject<ComponentRef<typeof View> | null>;
type ScrollViewRef = RefObject<ComponentRef<typeof ScrollView> | null>;

/**
 * The first tab. This screen stays mounted until the sign-out, so it also runs the tasks that have to run once after
 * the app has started.
 */
export function HomeScreen({ route }: ScreenProps<'Tabbed/Home'>) {
  const viewportRef = useRef<ComponentRef<typeof View>>(null);
  // `PersonalSection` waits for a second after the last touch before it removes empty space. Otherwise, the content
  // below could move while the patient is pressing a button.
  const lastTouchTimeRef = useRef(0);
  // Returns false, so that the touched element still handles the touch.
  const saveTouchTime = () => {
    lastTouchTimeRef.current = Date.now();
    return false;
  };
  return (
    <View ref={viewportRef} collapsable={false} onStartShouldSetResponderCapture={saveTouchTime} style={styles.screen}>
      <TabTopBar />
      <CodePushSyncRenderlessComponent />
      <AppointmentsFetcher />
      <UnverifiedRecordsCheck />
      <DispatchBookingConfig />
      <MessagesRefresher />
      <SearchBlock />
      <Sections viewportRef={viewportRef} lastTouchTimeRef={lastTouchTimeRef} onboarding={route.params?.onboarding} />
    </View>
  );
}

type SectionsProps = { viewportRef: ViewRef; lastTouchTimeRef: RefObject<number>; onboarding?: boolean };

/**
 * All sections of Home. This component renders again whenever the patient starts or stops scrolling. Sections that
 * don't depend on the scrolling are separate components with `memo`.
 */
function Sections({ viewportRef, lastTouchTimeRef, onboarding }: SectionsProps) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const { isScrolling, scrollProps } = useScrolling();
  // When this key changes, the sections check again whether they are in the viewport.
  const [dimensionKey, setDimensionKey] = useState('');
  const visibilityProps: ScrollVisibility = {
    scrollRef: viewportRef,
    isScrollViewParentScrolling: isScrolling,
    dimensionKey,
  };
  const handleContentSizeChange = (width: number, height: number) => {
    // In a browser, the page has no size while another screen covers it.
    if (width) setDimensionKey(`${width}_${height}`);
  };

  return (
    <ScrollView
      ref={scrollViewRef}
      {...scrollProps}
      scrollEnabled={!onboarding}
      showsVerticalScrollIndicator={false}
      refreshControl={<HomeRefreshControl />}
      onContentSizeChange={handleContentSizeChange}
      contentContainerStyle={styles.content}
    >
      <SupportWarning />
      <NewVersion />
      <PersonalSection gap={sectionGap} lastTouchTimeRef={lastTouchTimeRef}>
        <OnboardingBanner {...visibilityProps} style={styles.edgeToEdgeTop} />
        <PersonalCards scrollViewRef={scrollViewRef} onboarding={onboarding} />
      </PersonalSection>
      <DirectoryCardsCarousel _viewSource="home" bleedSize={inset} {...visibilityProps} />
      <BelowTheFold>
        <Offers {...visibilityProps} />
      </BelowTheFold>
      <BottomBarFiller style={styles.filler} />
    </ScrollView>
  );
}

/** On some platforms, the refresh control renders the scroll view's content, so pass `scrollViewProps` on. */
function HomeRefreshControl(scrollViewProps: Pick<RefreshControlProps, 'style' | 'children'>) {
  const { refreshing, onRefresh: refreshAppointments } = useAppointmentsRefresh();
  const { refresh: refreshBabies } = useBabiesRefresh();
  const refreshAll = () => {
    refreshAppointments();
    refreshBabies();
  };
  return <RefreshControl {...scrollViewProps} refreshing={refreshing} onRefresh={refreshAll} />;
}

type PersonalCardsProps = { scrollViewRef: ScrollViewRef; onboarding?: boolean };

const PersonalCards = memo(function PersonalCards({ scrollViewRef, onboarding }: PersonalCardsProps) {
  return (
    <>
      <HMODirectEntryBanner />
      <NotificationPermission />
      <IncorrectTimeBanner />
      <LoyaltyPointsBanner />
      <PharmacyLoader />
      <Consultations__HomeScreen />
      <BabyCard scrollRef={scrollViewRef} onboarding={onboarding} />
    </>
  );
});

/** The sections with offers. `BelowTheFold` renders them later, and their code is only loaded then. */
const Offers = (visibilityProps: ScrollVisibility) => (
  <>
    <HomeScreenCampaignCarousel _viewSource="home" bleedSize={inset} {...visibilityProps} />
    <View style={styles.edgeToEdge}>
      <WomensHealthSection featuredVideoProps={visibilityProps} />
    </View>
    <ExploreTiles />
    <VavadaRazirAvaziBanner {...visibilityProps} />
    <InviteCodeBanner />
  </>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, gap: sectionGap, padding: inset },
  edgeToEdgeTop: { marginHorizontal: -inset, marginTop: -inset },
  edgeToEdge: { marginHorizontal: -inset },
  filler: { marginTop: -sectionGap },
});
