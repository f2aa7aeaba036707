import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { AvailabilityBanner } from '@/modules/onDemand/components/AvailabilityBanner';
import { findSessionClinic } from '@/modules/onDemand/sessions';
import { useActiveCampaign } from '@/modules/onDemand/useActiveCampaign';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import { EarliestAvailableSchedule } from '../../components/schedule/EarliestAvailableSchedule';
import { DoctorBadgeList, getProfileBadges } from './DoctorBadgeList';
import { DoctorInfo } from './DoctorInfo';
import { DoctorProfileHeader } from './DoctorProfileHeader';
import { ReadMoreText } from './ReadMoreText';
import type { EarliestReading } from './useDoctorProfile';
import type { ProfileActions } from './useProfileActions';

type Props = {
  doctor: DirectoryDoctor;
  details: DoctorDetails;
  earliest: EarliestReading;
  actions: ProfileActions;
  isInView: boolean;
};

/** Who the doctor is, and the quickest way to a consultation. */
export function ProfileTop({ doctor, details, earliest, actions, isInView }: Props) {
  const { clinics } = details;
  const campaign = useActiveCampaign(doctor.onDemandSession);

  const quickestWay = () => {
    if (campaign)
      return (
        <AvailabilityBanner
          campaign={campaign}
          isProvider={doctor.provider}
          clinic={findSessionClinic(clinics, doctor.onDemandSession)}
          onPress={() => actions.consultNow(campaign.campaignid)}
        />
      );
    if (earliest.hasFailed) return <LoadErrorLine contentName="The earliest schedule" onRetry={earliest.refresh} />;
    if (!earliest.isLoaded)
      return (
        <View style={styles.awaited}>
          <ActivityIndicator showLogo={false} size="small" />
        </View>
      );
    return (
      <EarliestAvailableSchedule
        hasCard
        data={earliest.value}
        isProvider={doctor.provider}
        primaryAction={actions.book}
        preventBooking={actions.preventBooking}
      />
    );
  };
  return (
    <View style={styles.top}>
      <DoctorProfileHeader
        doctor={doctor}
        isOnline={Boolean(campaign)}
        seeAnnouncement={details.hasAnnouncement ? actions.seeAnnouncement : undefined}
      />
      <ReadMoreText description={doctor.description} numLines={3} />
      <DoctorInfo
        results={doctor.professional}
        hasVirtual={clinics?.some(({ virtual }) => virtual)}
        hasOnsite={clinics?.some(({ onsite }) => onsite)}
      />
      {quickestWay()}
      <DoctorBadgeList data={getProfileBadges(doctor.badges, details.BookingReplyTimeGuarantee)} cycles={isInView} />
    </View>
  );
}

const styles = StyleSheet.create({
  top: { gap: 20, paddingTop: 10 },
  /** As high as most cards that come here, so that the schedules below stay where they are. */
  awaited: { justifyContent: 'center', height: 176 },
});
