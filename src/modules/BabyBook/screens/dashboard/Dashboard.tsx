/*
 * Renders the baby book dashboard: a fixed header above a scroll view that contains either a
 * spinner or the cards. `Dashboard` takes its data from `useDashboard`, uses the loading and
 * refreshing state itself and hands the rest to the memoized `Cards`. The tooltip ref of the tour
 * comes from `useTour`, is attached in `Cards` to the wrapper of the contact card, and serves
 * there to close the tooltip again.
 */
import TeddyBearPicture from 'fluentui-emoji/icons/flat/teddy-bear.svg';
import { type ComponentRef, memo, type RefObject, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { AppointmentsError } from '@/modules/appointments/AppointmentsError';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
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

/**
 * The route can be opened without params. The default object keeps reads such as
 * `params.onboarding` from throwing.
 */
export const Dashboard = withBabyFromRoute(function Dashboard({
  route: { params = {} },
}: ScreenProps<'profile/dashboard'>) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  // The three values taken out by name are the ones that `CardsProps` omits, so both places have
  // to change together.
  const { isFirstLoad, isRefreshing, refresh, ...cardProps } = useDashboard(params);
  const { token, onWidgetRender } = cardProps;
  // Cached appointments may still be on the screen after a failure, so the error line is shown in
  // addition to the cards and does not replace them.
  const hasAppointmentsError = AppointmentData.useValue(({ failure }) => !!failure);
  // Until the first load ends, `Cards` is not mounted and the tooltip ref is empty, so the tour
  // has to wait.
  const tooltipRef = useTour({ shouldStart: params.onboarding, isScreenReady: !isFirstLoad });
  // The second argument reaches the feedback form as its `source`, along with the chosen score.
  useFeedbackPromptOnOpen('DASHBOARD', 'modaltrigger_dashboard');

  // `feedbackValue` is compared with null because 0 is a valid score. The fetcher and the
  // consultation wrapper stay outside the condition on `isFirstLoad`, so they are mounted while
  // the spinner is still showing. The key on the wrapper remounts it when the token changes, which
  // discards its component state for the previous baby.
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      topBarContent={Title}
      // Snackbar messages appear above this element, so it has to exist.
      lastComponent={<View />}
      // After the user has selected a score in the feedback prompt, the feedback form opens soon.
      showLoading={params.feedbackValue != null}
    >
      <DashboardProfileHeader />
      <ScrollView
        ref={scrollViewRef}
        tabIndex={0}
        showsVerticalScrollIndicator={false}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
        contentContainerStyle={isFirstLoad ? styles.spinner : styles.cards}
      >
        {isFirstLoad ? (
          <ActivityIndicator size="large" />
        ) : (
          <Cards {...cardProps} tooltipRef={tooltipRef} scrollViewRef={scrollViewRef} />
        )}
      </ScrollView>
      {/* Above the cards, this message would move the cards while the user presses one. */}
      {hasAppointmentsError && (
        <View style={styles.errorLine}>
          <AppointmentsError isSingleLine />
        </View>
      )}
      <AppointmentsFetcher />
      <ProfileConsultationCardWrapper key={token} token={token} onWidgetRender={onWidgetRender} />
    </PlainScreen>
  );
});

/**
 * Derived from the hook's return type, so a value added to `useDashboard` reaches `Cards` without
 * a change here.
 */
type CardsProps = Omit<ReturnType<typeof useDashboard>, 'isFirstLoad' | 'isRefreshing' | 'refresh'> & {
  tooltipRef: RefObject<TooltipRef | null>;
  scrollViewRef: RefObject<ComponentRef<typeof ScrollView> | null>;
};

/**
 * `memo` spares the cards a render when only `isRefreshing` changes, provided that the other props
 * keep their identity.
 */
const Cards = memo(function Cards({ token, tooltipRef, scrollViewRef, onWidgetRender, ...cardData }: CardsProps) {
  // Without a doctor, for example when there is no baby, the contact card and its tooltip wrapper
  // are left out. The ref then stays null, which is why it is read with `?.`.
  const { doctor } = useDoctorFromToken(token);
  return (
    <>
      <DashboardVitalPanel onWidgetRender={onWidgetRender} />
      <View style={styles.halfCards}>
        <DashboardVaccineCard
          summary={cardData.vaccineSummary}
          isLoading={cardData.isLoadingVaccines}
          isOutdated={cardData.areVaccinesOutdated}
          onWidgetRender={onWidgetRender}
        />
        <DashboardPrescriptionsCard onWidgetRender={onWidgetRender} />
      </View>
      <MilestoneProgressSummary
        profileID={token}
        hasFailed={cardData.hasMilestonesError}
        onRetry={cardData.retryMilestones}
        onWidgetRender={onWidgetRender}
      />
      {doctor && (
        <TooltipFocusWrapper
          ref={tooltipRef}
          scrollRef={scrollViewRef}
          disableBackgroundExit
          renderTooltip={() => <NeedHelp onClose={() => tooltipRef.current?.close()} />}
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
    <TeddyBearPicture aria-hidden width={20} height={20} />
  </View>
);

/**
 * `spinner` needs `flexGrow` so that the content fills the scroll view. Otherwise its height would
 * be that of the spinner, which would then sit at the top.
 */
const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  spinner: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  cards: { gap: 12, paddingHorizontal: 16, paddingTop: 4, paddingBottom: 72 },
  halfCards: { flexDirection: 'row', gap: 12 },
  errorLine: { paddingHorizontal: 16, paddingVertical: 8 },
});
