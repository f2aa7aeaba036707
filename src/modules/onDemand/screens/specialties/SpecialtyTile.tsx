/*
 * Draws one specialty as a tile with a picture, a title and a line on its doctors. `SpecialtyTile`
 * hands the request state to `Availability`, which chooses between avatars, a badge, a spinner and
 * nothing. The tile loads nothing itself, and pressing it opens the results in any of these
 * states.
 */
import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { logEvent } from '@/core/logging/logging';
import type { DirectoryDoctorHit } from '@/modules/directory/types';

import type { ODSpecialty } from '../../available/flag';
import type { SpecialtyDoctors } from '../../available/OnDemandContextProvider';
import { DoctorAvatars } from '../../components/DoctorAvatars';
import { ScreenNames } from '../../routeNames';

type Props = SpecialtyDoctors & { specialty: ODSpecialty };

/**
 * Of 8 doctors, the first 5 reach `DoctorAvatars`; it is not told about the other 3.
 */
const maxAvatars = 5;

/**
 * `hits` is taken out of the request state because the picture depends on it as well. The
 * remaining fields pass through unchanged.
 */
export function SpecialtyTile({ specialty, hits: doctors = [], ...requestState }: Props) {
  const navigation = useNavigation();
  const openResults = () => {
    logEvent('OnDemand__CardSelect')({ id: specialty.odBookingID });
    navigation.navigate(ScreenNames.Results, { selectedID: specialty.id });
  };
  // Missing hits count as none, so `imageStyle` also applies while the first request is still
  // running.
  const isAvailable = doctors.length > 0;
  const { imageStyle: imageStyleIfUnavailable } = specialty;
  return (
    <ShadowPanel onPress={openResults} style={styles.tile}>
      <Image
        accessibilityLabel=""
        source={specialty.imageURL}
        contentFit="contain"
        style={[styles.image, !isAvailable && imageStyleIfUnavailable]}
      />
      <Text xClass={['Body1', 'textCenter']}>{specialty.title}</Text>
      <View style={styles.availability}>
        <Availability hits={doctors} {...requestState} />
      </View>
    </ShadowPanel>
  );
}

const Spinner = () => (
  <View style={[styles.badge, styles.loadingBadge]}>
    <ActivityIndicator aria-label="Loading" size={16} color="#B4B4B4" />
  </View>
);

/**
 * The order of the checks decides what shows. A first load has no `lastFetch` and gives a spinner.
 * An ordinary refresh after a success also gives a spinner, even if doctors are known. A retry
 * after a failure keeps the earlier doctors if there is a `lastFetch`. An idle failure shows the
 * earlier doctors or, without any result, nothing.
 */
function Availability({ refreshing: isFetching, hasFailed, lastFetch, hits: doctors = [] }: SpecialtyDoctors) {
  const hasPreviousResult = !!lastFetch;
  // `hasFailed` stays true until an attempt succeeds.
  const isRetrying = hasFailed && isFetching;
  // During a retry, the previous doctors stay visible.
  if (hasPreviousResult && (!isFetching || isRetrying)) return renderDoctors(doctors);
  // `OnDemandSpecialties` shows the error above the tiles.
  if (hasFailed && !isFetching) return null;
  return <Spinner />;
}

/**
 * Runs only after a successful fetch, so an empty list means that no doctor was found, not that
 * the answer is still open.
 */
function renderDoctors(doctors: DirectoryDoctorHit[]) {
  if (doctors.length) return <DoctorAvatars doctors={doctors.slice(0, maxAvatars)} />;
  return (
    <View style={styles.badge}>
      <Text xClass={['Label2', 'white']}>UNAVAILABLE</Text>
    </View>
  );
}

/**
 * `availability` has a fixed height of 30, more than the badge's 24, so the tile keeps its height
 * when the content changes. The last two hex digits of the badge colours are opacity: B3 is about
 * 70%, 21 about 13%.
 */
const styles = StyleSheet.create({
  tile: { flexGrow: 1, alignItems: 'center', justifyContent: 'space-between', gap: 10, padding: 12 },
  image: { width: 64, height: 64 },
  availability: { height: 30, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  badge: {
    minWidth: 90,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: '#B4B4B4B3',
  },
  loadingBadge: { backgroundColor: '#B4B4B421' },
});
