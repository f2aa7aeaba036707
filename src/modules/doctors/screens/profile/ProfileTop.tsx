/*
 * Draws the upper part of a doctor's profile, with a single booking area between the doctor's info
 * and the badges. What this area shows depends first on the available consultation and then on the
 * state of the earliest schedule query. The same consultation also marks the doctor as online in
 * the header, so the banner and the online state agree. The component keeps no state of its own:
 * booking and consulting go to `actions`, and a retry goes to the query.
 */
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { AvailabilityBanner } from '@/modules/onDemand/components/AvailabilityBanner';
import { findSessionClinic } from '@/modules/onDemand/sessions';
import { useAvailableConsultation } from '@/modules/onDemand/useAvailableConsultation';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import { EarliestAvailableSchedule } from '../../components/schedule/EarliestAvailableSchedule';
import { DoctorBadgeList, getProfileBadges } from './DoctorBadgeList';
import { DoctorInfo } from './DoctorInfo';
import { DoctorProfileHeader } from './DoctorProfileHeader';
import { ReadMoreText } from './ReadMoreText';
import type { EarliestScheduleQuery } from './useDoctorProfile';
import type { ProfileActions } from './useProfileActions';

type Props = {
  doctor: DirectoryDoctor;
  details: DoctorDetails;
  earliestScheduleQuery: EarliestScheduleQuery;
  actions: ProfileActions;
  /**
   * Passed on to the badge list as `shouldCycle`, so the badges take turns only while this is
   * true.
   */
  isInViewport: boolean;
};

export function ProfileTop({ doctor, details, earliestScheduleQuery, actions, isInViewport }: Props) {
  const { clinics } = details;
  const onDemandCampaign = useAvailableConsultation(doctor.onDemandSession);
  const badges = getProfileBadges(doctor.badges, details.BookingReplyTimeGuarantee);

  // The order of the checks matters. An available consultation wins even while the schedule is
  // loading or after it failed. The failure is checked before `isLoaded`, because a query that
  // failed without ever loading would otherwise show the spinner and no way to retry.
  const renderEarliestAppointment = () => {
    if (onDemandCampaign) {
      return (
        <AvailabilityBanner
          campaign={onDemandCampaign}
          isProvider={doctor.provider}
          clinic={findSessionClinic(clinics, doctor.onDemandSession)}
          onPress={() => actions.consultNow(onDemandCampaign.campaignid)}
        />
      );
    }
    if (earliestScheduleQuery.hasFailed) {
      return <LoadErrorLine contentName="The earliest schedule" onRetry={earliestScheduleQuery.refresh} />;
    }
    if (!earliestScheduleQuery.isLoaded) {
      return (
        <View style={styles.schedulePlaceholder}>
          <ActivityIndicator showLogo={false} size="small" />
        </View>
      );
    }
    return (
      <EarliestAvailableSchedule
        hasCard
        data={earliestScheduleQuery.value}
        isProvider={doctor.provider}
        primaryAction={actions.book}
        preventBooking={actions.preventBooking}
      />
    );
  };
  // Without an announcement, the header gets no handler at all. `clinics` can be undefined, and
  // then `hasVirtual` and `hasOnsite` are undefined too, not false.
  return (
    <View style={styles.container}>
      <DoctorProfileHeader
        doctor={doctor}
        isOnline={Boolean(onDemandCampaign)}
        seeAnnouncement={details.hasAnnouncement ? actions.seeAnnouncement : undefined}
      />
      <ReadMoreText description={doctor.description} numLines={3} />
      <DoctorInfo
        results={doctor.professional}
        hasVirtual={clinics?.some(({ virtual }) => virtual)}
        hasOnsite={clinics?.some(({ onsite }) => onsite)}
      />
      {renderEarliestAppointment()}
      <DoctorBadgeList data={badges} shouldCycle={isInViewport} />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { gap: 20, paddingTop: 10 },
  /** As high as most schedule cards, so that the content below rarely moves when the schedule appears. */
  schedulePlaceholder: { justifyContent: 'center', height: 176 },
});
