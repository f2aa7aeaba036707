import Star from '@tabler/icons/filled/star.svg';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { logPress } from '@/core/logging/logging';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import type { DirectoryDoctor, DoctorHitSetup } from '@/modules/directory/types';
import { AvailabilityBanner } from '@/modules/onDemand/components/AvailabilityBanner';
import { findSessionClinic } from '@/modules/onDemand/sessions';
import { useActiveCampaign } from '@/modules/onDemand/useActiveCampaign';
import { Language } from '@/texts/Language';

import { tagOf } from '../booking';
import { ConsultationType } from './ConsultationType';
import { DoctorBookmarkToggle } from './DoctorBookmarkToggle';
import { DoctorPicture } from './DoctorPicture';
import { EarliestAvailableSchedule } from './schedule/EarliestAvailableSchedule';
import { type Origin, useDoctorCard } from './useDoctorCard';

type Props = Origin & { data: DirectoryDoctor; extraData: DoctorHitSetup };

/** One doctor whom a search has found: `data` is the hit's `_source`, `extraData` its `_setup`. */
export const DoctorSearchResultCard = memo(function DoctorSearchResultCard({ data, extraData, ...origin }: Props) {
  const { doctorUser, titlesAndSpecialties, preventBooking, eas } = extraData;
  const cardID = useAnalyticsScreenID('_DoctorResultsCard');
  const { openProfile, book, isOpening } = useDoctorCard(data, origin, preventBooking);
  const campaign = useActiveCampaign(data.onDemandSession);

  const pressCard = () => {
    logPress(cardID);
    openProfile();
  };
  return (
    <ShadowPanel {...pressableGroupProps} aria-label={doctorUser.name} onPress={pressCard} style={styles.card}>
      <View style={styles.body}>
        <View style={styles.header}>
          <DoctorPicture avatar={doctorUser.avatar} gender={data.gender} side={75} />
          <View style={styles.names}>
            <Text role="heading" numberOfLines={2} xClass="Body2" style={styles.name}>
              {doctorUser.name}
            </Text>
            <Text numberOfLines={1} xClass="Paragraph2">
              {titlesAndSpecialties}
            </Text>
          </View>
        </View>
        <Facts {...extraData} />
        {campaign ? (
          <AvailabilityBanner
            compact
            campaign={campaign}
            isProvider={data.provider}
            clinic={findSessionClinic(data.clinics, data.onDemandSession)}
            onPress={() => book({ isConsultNow: true, campaignID: campaign.campaignid })}
          />
        ) : (
          <EarliestAvailableSchedule data={eas} isProvider={data.provider} />
        )}
      </View>
      <View style={styles.row}>
        <Button
          xClass={preventBooking ? 'btn005LeftDisabled' : 'btn005Left'}
          title={Language.get('txt927')}
          analyticsID={`${cardID}_BookDoctorButton`}
          isLoading={isOpening}
          onPress={book}
        />
        <Button
          xClass="btn005Right"
          title={Language.get('txt926')}
          analyticsID={`${cardID}_ViewProfileButton`}
          onPress={openProfile}
        />
      </View>
      <View style={styles.bookmark}>
        <DoctorBookmarkToggle isIconOutlined usertag={tagOf(data)} />
      </View>
    </ShadowPanel>
  );
});

function Facts({ hasVirtual, hasOnsite, yearsOfExperience }: DoctorHitSetup) {
  return (
    <View style={styles.row}>
      <View style={styles.fact}>
        <Text xClass="Label2">{Language.get('txt916')}</Text>
        <View style={[styles.row, styles.types]}>
          <ConsultationType name={Language.get('txt950')} isAvailable={hasVirtual} />
          <ConsultationType name={Language.get('txt949')} isAvailable={hasOnsite} />
        </View>
      </View>
      <View style={styles.gap} />
      {yearsOfExperience !== 0 && (
        <View style={styles.fact}>
          <Text xClass="Label2">Experience</Text>
          <View style={styles.years}>
            <Star aria-hidden width={14} height={14} color={Theme.Colors.brand.warning} />
            <Text xClass="Body3">{`${yearsOfExperience} years`}</Text>
          </View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 10 },
  body: { gap: 15, padding: 15 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, gap: 3 },
  name: { marginRight: 25 },
  row: { flexDirection: 'row' },
  fact: { gap: 5 },
  types: { gap: 10 },
  gap: { flex: 1, maxWidth: 40 },
  years: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  bookmark: { position: 'absolute', top: 2, right: 2 },
});
