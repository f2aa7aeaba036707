/*
 * Renders the card of one doctor in the search results. The card combines the directory's data
 * with content prepared beforehand, and `useDoctorCard` supplies the actions that the card, its
 * buttons and the banner share. If an on-demand consultation is available, its banner takes the
 * place of the earliest schedule. The bookmark button lies on top in the corner and works
 * independently of those actions.
 */
import Star from '@tabler/icons/filled/star.svg';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { logPress } from '@/core/logging/logging';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import type { DirectoryDoctor, DoctorHitSetup } from '@/modules/directory/types';
import { AvailabilityBanner } from '@/modules/onDemand/components/AvailabilityBanner';
import { findSessionClinic } from '@/modules/onDemand/sessions';
import { useAvailableConsultation } from '@/modules/onDemand/useAvailableConsultation';
import { Language } from '@/texts/Language';

import { getDoctorTag } from '../booking';
import { ConsultationType } from './ConsultationType';
import { DoctorBookmarkToggle } from './DoctorBookmarkToggle';
import { DoctorPicture } from './DoctorPicture';
import { EarliestAvailableSchedule } from './schedule/EarliestAvailableSchedule';
import { type EntryPointParams, useDoctorCard } from './useDoctorCard';

type Props = EntryPointParams & {
  /**
   * Supplies the gender, the clinics, the on-demand session and the tag for the bookmark. The
   * name, the picture and the flags come from `extraData`.
   */
  data: DirectoryDoctor;
  /** The content of the card that the app has prepared from `data`. */
  extraData: DoctorHitSetup;
};

/**
 * `memo` compares the props shallowly, so a card skips rendering only while `data` and `extraData`
 * remain the same objects.
 */
export const DoctorSearchResultCard = memo(function DoctorSearchResultCard(props: Props) {
  // After `data` and `extraData` are taken out, the rest holds just the params of the entry point.
  const { data: doctor, extraData: cardDetails, ...entryPointParams } = props;
  const { doctorUser, titlesAndSpecialties, preventBooking, eas: earliestSchedule } = cardDetails;
  const analyticsID = useAnalyticsScreenID('_DoctorResultsCard');
  // The hook needs `preventBooking`, because the booking button below only changes its class and
  // can still be pressed.
  const { openProfile, book, isOpening } = useDoctorCard(doctor, entryPointParams, preventBooking);
  // A falsy result makes the card show the earliest schedule. Otherwise, the banner books with the
  // id of this campaign and `isConsultNow`.
  const onDemandCampaign = useAvailableConsultation(doctor.onDemandSession);

  // The buttons get an `analyticsID`, but the panel doesn't, so the press is logged here before
  // the profile opens.
  const handlePressCard = () => {
    logPress(analyticsID);
    openProfile();
  };
  return (
    <ShadowPanel {...accessibleGroupProps} aria-label={doctorUser.name} onPress={handlePressCard} style={styles.card}>
      <View style={styles.content}>
        <View style={styles.header}>
          <DoctorPicture avatar={doctorUser.avatar} gender={doctor.gender} size={75} />
          <View style={styles.headerTexts}>
            <Text role="heading" numberOfLines={2} xClass="Body2" style={styles.name}>
              {doctorUser.name}
            </Text>
            <Text numberOfLines={1} xClass="Paragraph2">
              {titlesAndSpecialties}
            </Text>
          </View>
        </View>
        <ConsultationTypesAndExperience {...cardDetails} />
        {onDemandCampaign ? (
          <AvailabilityBanner
            compact
            campaign={onDemandCampaign}
            isProvider={doctor.provider}
            clinic={findSessionClinic(doctor.clinics, doctor.onDemandSession)}
            onPress={() => book({ isConsultNow: true, campaignID: onDemandCampaign.campaignid })}
          />
        ) : (
          <EarliestAvailableSchedule data={earliestSchedule} isProvider={doctor.provider} />
        )}
      </View>
      <View style={styles.row}>
        <Button
          xClass={preventBooking ? 'btn005LeftDisabled' : 'btn005Left'}
          title={Language.get('txt927')}
          analyticsID={`${analyticsID}_BookDoctorButton`}
          isLoading={isOpening}
          onPress={book}
        />
        <Button
          xClass="btn005Right"
          title={Language.get('txt926')}
          analyticsID={`${analyticsID}_ViewProfileButton`}
          onPress={openProfile}
        />
      </View>
      <View style={styles.bookmark}>
        <DoctorBookmarkToggle isIconOutlined usertag={getDoctorTag(doctor)} />
      </View>
    </ShadowPanel>
  );
});

/**
 * Receives all of the card's prepared content but reads only three fields. With 0 years, the
 * experience column is left out, and with 12 it shows "12 years". The gap between the columns
 * grows to at most 40.
 */
function ConsultationTypesAndExperience({ hasVirtual, hasOnsite, yearsOfExperience }: DoctorHitSetup) {
  return (
    <View style={styles.row}>
      <View style={styles.column}>
        <Text xClass="Label2">{Language.get('txt916')}</Text>
        <View style={[styles.row, styles.consultationTypes]}>
          <ConsultationType name={Language.get('txt950')} isAvailable={hasVirtual} />
          <ConsultationType name={Language.get('txt949')} isAvailable={hasOnsite} />
        </View>
      </View>
      <View style={styles.columnGap} />
      {yearsOfExperience !== 0 && (
        <View style={styles.column}>
          <Text xClass="Label2">Experience</Text>
          <View style={styles.experience}>
            <Star aria-hidden width={14} height={14} color={Theme.Colors.brand.warning} />
            <Text xClass="Body3">{`${yearsOfExperience} years`}</Text>
          </View>
        </View>
      )}
    </View>
  );
}

/**
 * The bookmark is positioned absolutely, so it takes no space from the name. The margin of `name`
 * makes up for this: with the padding of 15, the name ends 40 from the right edge, while the drawn
 * bookmark begins about 31 from it.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 10 },
  content: { gap: 15, padding: 15 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  headerTexts: { flex: 1, gap: 3 },
  name: { marginRight: 25 },
  row: { flexDirection: 'row' },
  column: { gap: 5 },
  consultationTypes: { gap: 10 },
  columnGap: { flex: 1, maxWidth: 40 },
  experience: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  bookmark: { position: 'absolute', top: 2, right: 2 },
});
