import Teddy from 'fluentui-emoji/icons/flat/teddy-bear.svg';
import { type ComponentRef, memo, type RefObject, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
import { AppointmentsNotLoaded } from '@/modules/appointments/AppointmentsNotLoaded';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { useFeedbackPromptOnOpen } from '../../feedback/useFeedbackPromptOnOpen';
import { MilestoneProgressSummary } from '../../milestones/MilestoneProgressSummary';
import { withBabyFromRoute } from '../../withBabyFromRoute';
import { DashboardPrescriptionsCard } from './cards/DashboardPrescriptionsCard';
import { DashboardVaccineCard } from './cards/DashboardVaccineCard';
import { DashboardVitalPanel } from './cards/DashboardVitalPanel';
import { ProfileConsultationCardWrapper } from './cards/ProfileConsultationCard';
import { SubmitFeedbackCard } from './cards/SubmitFeedbackCard';
import { ContactDoctorCard } from './contact/ContactDoctorCard';
import { DashboardProfileHeader } from './DashboardProfileHeader';
import { NeedHelp } from './tour/NeedHelp';
import { TooltipFocusWrapper, type TooltipRef } from './tour/TooltipFocusWrapper';
import { useTour } from './tour/useTour';
import { useDashboard } from './useDashboard';

export const Dashboard = withBabyFromRoute(function Dashboard({
  route: { params = {} },
}: ScreenProps<'profile/dashboard'>) {
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const { isFirstLoad, refreshing, pull, ...shown } = useDashboard(params);
  const { token, onWidgetRender } = shown;
  const lacksAppointments = AppointmentData.useValue(({ failure }) => !!failure);
  const tooltip = useTour(params.onboarding, !isFirstLoad);
  useFeedbackPromptOnOpen('DASHBOARD', 'modaltrigger_dashboard');

  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      topBarContent={Title}
      lastComponent={<View />}
      showLoading={params.feedbackValue != null}
    >
      <DashboardProfileHeader />
      <ScrollView
        ref={scroll}
        tabIndex={0}
        showsVerticalScrollIndicator={false}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={pull} />}
        contentContainerStyle={isFirstLoad ? styles.waiting : styles.cards}
      >
        {isFirstLoad ? <ActivityIndicator size="large" /> : <Cards {...shown} tooltip={tooltip} scroll={scroll} />}
      </ScrollView>
      {/* Above the cards it would push them away under the thumb. */}
      {lacksAppointments && (
        <View style={styles.line}>
          <AppointmentsNotLoaded isLine />
        </View>
      )}
      <AppointmentsFetcher />
      <ProfileConsultationCardWrapper key={token} token={token} onWidgetRender={onWidgetRender} />
    </PlainScreen>
  );
});

type CardsProps = Omit<ReturnType<typeof useDashboard>, 'isFirstLoad' | 'refreshing' | 'pull'> & {
  tooltip: RefObject<TooltipRef | null>;
  scroll: RefObject<ComponentRef<typeof ScrollView> | null>;
};

/** Each card follows its own data: they aren't all drawn again when the screen is covered or a list comes. */
const Cards = memo(function Cards({ token, tooltip, scroll, onWidgetRender, ...data }: CardsProps) {
  const { doctor } = useDoctorFromToken(token);
  return (
    <>
      <DashboardVitalPanel onWidgetRender={onWidgetRender} />
      <View style={styles.pair}>
        <DashboardVaccineCard
          summary={data.vaccineSummary}
          isWaiting={data.awaitsVaccines}
          isOld={data.lacksVaccines}
          onWidgetRender={onWidgetRender}
        />
        <DashboardPrescriptionsCard onWidgetRender={onWidgetRender} />
      </View>
      <MilestoneProgressSummary
        profileID={token}
        hasFailed={data.lacksMilestones}
        onRetry={data.retryMilestones}
        onWidgetRender={onWidgetRender}
      />
      {doctor && (
        <TooltipFocusWrapper
          ref={tooltip}
          scrollRef={scroll}
          disableBackgroundExit
          renderTooltip={() => <NeedHelp onPress={() => tooltip.current?.close()} />}
        >
          <ContactDoctorCard key={token} token={token} onWidgetRender={onWidgetRender} />
        </TooltipFocusWrapper>
      )}
      <SubmitFeedbackCard />
    </>
  );
});

const Title = () => (
  <View style={styles.title}>
    <Text role="heading" aria-level={1} xClass={['Title3', 'gray400']}>
      Baby Book
    </Text>
    <Teddy aria-hidden width={20} height={20} />
  </View>
);

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  waiting: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  cards: { gap: 12, paddingHorizontal: 16, paddingTop: 4, paddingBottom: 72 },
  pair: { flexDirection: 'row', gap: 12 },
  line: { paddingHorizontal: 16, paddingVertical: 8 },
});
