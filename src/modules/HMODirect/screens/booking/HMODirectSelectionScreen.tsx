import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GridComponent } from '@/components/layout/GridComponent';
import { calculateMaxColumns } from '@/components/layout/tileWidths';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SchedulesList } from '@/modules/selectors/schedules/SchedulesList';
import { LangText, PreferredLocaleContext } from '@/texts/PreferredLocale';

import { HMODirectBanner } from '../../components/HMODirectBanner';
import { KnownHMOPartnersInfo, slate } from '../../partners';
import { BookNowQuestion, HMODirectDivider, NoDoctors } from './pieces';
import { useJoinQueue } from './useJoinQueue';
import { type ShownDoctor, usePartnerDoctors } from './usePartnerDoctors';

function evenColumns(width: number) {
  const { maxColumns } = calculateMaxColumns(width, [135]);
  return Math.max(2, maxColumns - (maxColumns % 2));
}

/** The insurer's doctors and specialties: those to choose from, and the hours of the others. */
export function HMODirectSelectionScreen({ route }: ScreenProps<'hmodirect/selection'>) {
  const { partnercode, memberid } = route.params;
  const doctors = usePartnerDoctors(partnercode);
  const [join, busy] = useJoinQueue(route.params);
  const [chosen, choose] = useState<ShownDoctor>();

  if (chosen) {
    return (
      <BookNowQuestion
        partnercode={partnercode}
        busy={busy}
        onLater={() => choose(undefined)}
        onConfirm={() => memberid && join(memberid, chosen.usertag)}
      >
        You've selected: <Text xClass="Title1">{chosen.name}</Text>
      </BookNowQuestion>
    );
  }
  if (!doctors.value) return <NoDoctors {...doctors} />;

  const available = doctors.value.filter((doctor) => doctor.available);
  const unavailable = doctors.value.filter((doctor) => !doctor.available);
  return (
    <PreferredLocaleContext locale={KnownHMOPartnersInfo[partnercode]?.locale}>
      <PlainScreen ready>
        <View style={styles.page}>
          <HMOSelectionFooterBlob partnerCode={partnercode} />
          <HMODirectBanner partnerCode={partnercode} />
          <View style={styles.row}>
            <Text xClass="Title1">Hi!</Text>
            <HMODirectDivider partnercode={partnercode} skipTransparent />
          </View>
          <Text role="heading" xClass="Title2" style={styles.headline}>
            <LangText textID={available.length ? 'HMODirect_Selection_1' : 'HMODirect_Selection_2'} />
          </Text>
          <GridComponent columnsFor={evenColumns}>
            {available.map((doctor) => (
              <ShadowPanel key={doctor.usertag} onPress={() => choose(doctor)} style={styles.tile}>
                <DoctorPicture doctor={doctor} width={101} height={70} />
                <Text xClass={['Body2', 'textCenter']} numberOfLines={2}>
                  {doctor.name}
                </Text>
              </ShadowPanel>
            ))}
          </GridComponent>
          {available.length > 0 && unavailable.length > 0 && <HMODirectDivider partnercode={partnercode} />}
          {unavailable.length > 0 && (
            <Text role="heading" xClass={['Label2', 'uppercase']}>
              <LangText textID="HMODirect_Selection_UnavailableHeader" />
            </Text>
          )}
          {unavailable.map((doctor) => (
            <Unavailable key={doctor.usertag} doctor={doctor} />
          ))}
        </View>
      </PlainScreen>
    </PreferredLocaleContext>
  );
}

const Unavailable = ({ doctor }: { doctor: ShownDoctor }) => (
  <View style={styles.unavailable}>
    <View style={styles.thumbnail}>
      <DoctorPicture doctor={doctor} width={65} height={42} />
    </View>
    <View style={styles.words}>
      <Text xClass="Title3" style={styles.name}>
        {doctor.name}
      </Text>
      <SchedulesList
        schedules={doctor.schedule?.map(({ scheduletype: _, ...hours }) => hours)}
        containerStyle={styles.hours}
      />
    </View>
  </View>
);

const DoctorPicture = ({
  doctor: { Picture, image },
  ...size
}: {
  doctor: ShownDoctor;
  width: number;
  height: number;
}) =>
  Picture ? (
    <Picture aria-hidden {...size} />
  ) : (
    <Image accessibilityLabel="" source={image} contentFit="contain" style={size} />
  );

function HMOSelectionFooterBlob({ partnerCode }: { partnerCode: string }) {
  const Blob = KnownHMOPartnersInfo[partnerCode]?.blob;
  if (!Blob) return null;
  return (
    <View aria-hidden style={styles.foot}>
      <View style={[styles.blob, styles.leftBlob]}>
        <Blob width={449} height={299} />
      </View>
      <View style={[styles.blob, styles.rightBlob]}>
        <Blob width={449} height={299} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 16, paddingHorizontal: 20, paddingBottom: 80, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  headline: { color: slate },
  tile: { flexGrow: 1, minHeight: 140, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 10 },
  unavailable: { flexDirection: 'row', gap: 12 },
  thumbnail: { width: 73, height: 50, padding: 4, borderRadius: 8, backgroundColor: 'rgba(0, 0, 0, 0.04)' },
  words: { flex: 1, gap: 6 },
  name: { fontSize: 18 },
  hours: { opacity: 0.8 },
  foot: { position: 'absolute', bottom: 0, alignSelf: 'center', width: 360, height: 48, pointerEvents: 'none' },
  blob: { position: 'absolute', opacity: 0.2 },
  leftBlob: { top: -48, left: -48 },
  rightBlob: { top: -50, left: 187, transform: [{ rotate: '180deg' }] },
});
