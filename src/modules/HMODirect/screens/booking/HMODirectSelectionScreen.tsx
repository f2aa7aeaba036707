/*
 * Shows an insurer's doctors in two groups, tiles for the available ones and rows with opening
 * hours for the others, and books the one the patient confirms. Tapping a tile stores the doctor
 * in `selectedDoctor`, which swaps the page for a confirmation question. Confirming passes the
 * doctor's usertag and the member id from the route to `joinQueue`, while "Later" clears the state
 * and brings the list back. Unavailable doctors can't be tapped.
 */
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
import { KnownHMOPartnersInfo, slateGray } from '../../partners';
import { BookingQuestion, DoctorsLoadingScreen, HMODirectDivider } from './bookingComponents';
import { useJoinQueue } from './useJoinQueue';
import { type PartnerDoctor, usePartnerDoctors } from './usePartnerDoctors';

const minTileWidth = 135;
const backgroundShapeSize = { width: 449, height: 299 };

/**
 * Rounds the number of columns that fit down to an even number, but never below 2. If 5 fit, 5 - 1
 * gives 4. If only 1 fits, 1 - 1 gives 0, which is raised to 2, so on a narrow screen the tiles
 * can be narrower than `minTileWidth`.
 */
function getColumnCount(width: number): number {
  const { maxColumns } = calculateMaxColumns(width, [minTileWidth]);
  const evenCount = maxColumns - (maxColumns % 2);
  return Math.max(2, evenCount);
}

/** Lets the patient choose an available doctor of the insurer. */
export function HMODirectSelectionScreen({ route }: ScreenProps<'hmodirect/selection'>) {
  const { partnercode, memberid } = route.params;
  const doctorsQuery = usePartnerDoctors(partnercode);
  const { joinQueue, isJoining } = useJoinQueue(route.params);
  // Holds the whole doctor instead of the usertag, so the question can show the name without
  // searching the list again.
  const [selectedDoctor, setSelectedDoctor] = useState<PartnerDoctor>();

  // This check comes before the one for the list, so the question stays open whatever happens to
  // the list in the meantime.
  if (selectedDoctor) {
    const handleConfirm = () => {
      // `memberid` is optional in the route's parameters. Without it, no request is sent.
      if (memberid) void joinQueue(memberid, selectedDoctor.usertag);
    };
    return (
      <BookingQuestion
        partnercode={partnercode}
        isBooking={isJoining}
        onLater={() => setSelectedDoctor(undefined)}
        onConfirm={handleConfirm}
      >
        You've selected: <Text xClass="Title1">{selectedDoctor.name}</Text>
      </BookingQuestion>
    );
  }
  // Only a missing list ends up here. An empty list passes, and the page then shows its heading
  // for the case that nobody is available.
  if (!doctorsQuery.value) return <DoctorsLoadingScreen {...doctorsQuery} />;

  // Both filters keep the order of the fetched list, and each doctor lands in exactly one group.
  const availableDoctors = doctorsQuery.value.filter((doctor) => doctor.available);
  const unavailableDoctors = doctorsQuery.value.filter((doctor) => !doctor.available);
  const hasAvailable = availableDoctors.length > 0;
  const hasUnavailable = unavailableDoctors.length > 0;
  // The locale applies to the texts inside this context, such as the headings. An unknown partner
  // code gives undefined here, so no locale is preferred. The confirmation question above is
  // outside the context.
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
          <Text role="heading" xClass="Title2" style={styles.heading}>
            <LangText textID={hasAvailable ? 'HMODirect_Selection_1' : 'HMODirect_Selection_2'} />
          </Text>
          <GridComponent getColumnCount={getColumnCount}>
            {availableDoctors.map((doctor) => (
              <ShadowPanel key={doctor.usertag} onPress={() => setSelectedDoctor(doctor)} style={styles.tile}>
                <DoctorPicture doctor={doctor} width={101} height={70} />
                <Text xClass={['Body2', 'textCenter']} numberOfLines={2}>
                  {doctor.name}
                </Text>
              </ShadowPanel>
            ))}
          </GridComponent>
          {hasAvailable && hasUnavailable && <HMODirectDivider partnercode={partnercode} />}
          {hasUnavailable && (
            <Text role="heading" xClass={['Label2', 'uppercase']}>
              <LangText textID="HMODirect_Selection_UnavailableHeader" />
            </Text>
          )}
          {unavailableDoctors.map((doctor) => (
            <UnavailableDoctor key={doctor.usertag} doctor={doctor} />
          ))}
        </View>
      </PlainScreen>
    </PreferredLocaleContext>
  );
}

/**
 * A row without `onPress`, so the doctor can be seen but not chosen. If the doctor has no
 * schedule, `schedules` is undefined.
 */
function UnavailableDoctor({ doctor }: { doctor: PartnerDoctor }) {
  // Without `scheduletype`, `SchedulesList` shows no labels such as "(By Appointments only)".
  const schedules = doctor.schedule?.map(({ scheduletype: _, ...hours }) => hours);
  return (
    <View style={styles.unavailableDoctor}>
      <View style={styles.thumbnail}>
        <DoctorPicture doctor={doctor} width={65} height={42} />
      </View>
      <View style={styles.texts}>
        <Text xClass="Title3" style={styles.name}>
          {doctor.name}
        </Text>
        <SchedulesList schedules={schedules} containerStyle={styles.hours} />
      </View>
    </View>
  );
}

type PictureProps = { doctor: PartnerDoctor; width: number; height: number };

/**
 * The insurer's own drawing wins over the image. It is hidden from screen readers because the
 * doctor's name is displayed next to it.
 */
function DoctorPicture({ doctor: { Picture, image }, width, height }: PictureProps) {
  if (Picture) return <Picture aria-hidden width={width} height={height} />;
  return <Image accessibilityLabel="" source={image} contentFit="contain" style={{ width, height }} />;
}

/**
 * Draws the same shape twice, the second one turned by 180 degrees, behind the bottom of the page.
 * It is the first child of the page, so the later content is painted over it. An insurer without
 * an entry gets no background.
 */
function HMOSelectionFooterBlob({ partnerCode }: { partnerCode: string }) {
  const BackgroundShape = KnownHMOPartnersInfo[partnerCode]?.blob;
  if (!BackgroundShape) return null;
  return (
    <View aria-hidden style={styles.footer}>
      <View style={[styles.shape, styles.leftShape]}>
        <BackgroundShape {...backgroundShapeSize} />
      </View>
      <View style={[styles.shape, styles.rightShape]}>
        <BackgroundShape {...backgroundShapeSize} />
      </View>
    </View>
  );
}

/**
 * `flexGrow` stretches a short page to the full height, which keeps the footer at the bottom of
 * the screen. The shapes are far taller than the footer, and `overflow: 'hidden'` on the page cuts
 * them off: of the left shape's 299 points, 48 above the footer and 48 inside it remain visible.
 * `pointerEvents: 'none'` lets taps through to the content. The thumbnail's 73 x 50 minus 4 of
 * padding on each side leaves exactly the 65 x 42 of its picture.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 16, paddingHorizontal: 20, paddingBottom: 80, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  heading: { color: slateGray },
  tile: { flexGrow: 1, minHeight: 140, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 10 },
  unavailableDoctor: { flexDirection: 'row', gap: 12 },
  thumbnail: { width: 73, height: 50, padding: 4, borderRadius: 8, backgroundColor: 'rgba(0, 0, 0, 0.04)' },
  texts: { flex: 1, gap: 6 },
  name: { fontSize: 18 },
  hours: { opacity: 0.8 },
  footer: { position: 'absolute', bottom: 0, alignSelf: 'center', width: 360, height: 48, pointerEvents: 'none' },
  shape: { position: 'absolute', opacity: 0.2 },
  leftShape: { top: -48, left: -48 },
  rightShape: { top: -50, left: 187, transform: [{ rotate: '180deg' }] },
});
