/*
 * Renders the horizontally scrolling cards that the chat shows for recommended specialties and for
 * found doctors. Both bubbles select their data from the `SearchBot` session in the store, so the
 * cards follow the session. A specialty card answers within the chat through `onPressChoice`,
 * whereas the doctor row leads out of it: to a profile, to the booking or to the full search
 * results. All three ways out take the session ID along, read at the moment of the press.
 */
import { useNavigation } from '@react-navigation/native';
import ChevronRight from '@tabler/icons/outline/chevron-right.svg';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { formatEarliestSchedule } from '@/modules/directory/doctorTexts';
import { useReferenceLists } from '@/modules/directory/pages/useReferenceLists';
import { ScreenNames } from '@/modules/directory/routeNames';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import type { BookingFilters, DoctorSearchResult } from '@/modules/directory/types';
import { useOpenBooking } from '@/modules/doctors/booking';

import { getSession } from '../../replies/session';
import { onPressChoice } from './bubbles';

const CardRow = ({ children }: { children: ReactNode }) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
    {children}
  </ScrollView>
);

export function SpecializationRecommendationBubble() {
  const recommendations = useAppSelector((state) => state.SearchBot.sessionObj.recoms);
  const directorySpecialties = useAppSelector((state) => state.Booking['doctor-specializations']);
  // Keeps the specialties whose name is exactly equal to a name in the directory, including upper
  // and lower case. With recommendations for "Cardiology" and "Heart" and a directory that lists
  // just "Cardiology", one card remains.
  const knownRecommendations = recommendations.filter(({ specialty }) =>
    directorySpecialties.some(({ name }) => name === specialty),
  );
  // The result is empty when the directory list is still empty, but also when no name matches.
  // Both cases show the note instead of an empty row. A change of either list in the store runs
  // this check again, so the cards can replace the note later.
  if (!knownRecommendations.length) return <MissingSpecialties />;
  return (
    <CardRow>
      {knownRecommendations.map(({ specialty, reason }) => (
        <View key={specialty} role="group" aria-label={specialty} style={styles.card}>
          <Text xClass={['Body2', 'uppercase']}>{specialty}</Text>
          <Text xClass="Paragraph2" style={styles.growing}>
            {reason}
          </Text>
          <Button
            xClass="btn004Blue"
            title="See Doctors"
            onPress={() => onPressChoice(`See ${specialty} doctors`, specialty)}
            style={styles.wideButton}
          />
        </View>
      ))}
    </CardRow>
  );
}

/** Shown in a reopened conversation until the app has fetched the specialties of the doctor directory. */
function MissingSpecialties() {
  const { ready, loading, fetchData } = useReferenceLists();
  // A finished fetch counts as failed here because this note is mounted only while there is no
  // card to show. If the fetch had brought a matching specialty, the cards would have taken its
  // place.
  const hasFailed = ready && !loading;
  return <LoadingOrError contentName="The specializations" hasFailed={hasFailed} onRetry={fetchData} />;
}

/**
 * Draws the doctors of one search. The session stores doctors and filters under the same search
 * ID, so bubbles of different searches keep their own results. Without doctors under the ID, the
 * row consists of the "See More" card alone.
 */
export function DoctorRecommendationBubble({ id: searchId = '' }: { id?: string }) {
  const doctors = useAppSelector((state) => state.SearchBot.sessionObj.doctorRecommendationsObj[searchId]);
  const filters = useAppSelector((state) => state.SearchBot.sessionObj.doctorSearchFilters[searchId]);
  const openAllResults = () => {
    const { sessionID, recoms: recommendedSpecialties } = getSession();
    // The filters of this search take precedence over those of the booking state. The latter are
    // read with `getState` on the press, so that their changes don't render the bubble again.
    openSearchResults(filters ?? store.getState().Booking.filters, {
      _bookingSession: sessionID,
      _recommendedSpecializations: recommendedSpecialties,
    });
  };
  return (
    <CardRow>
      {doctors?.map((doctor) => (
        <DoctorCard key={doctor._id ?? doctor._source.usertag} doctor={doctor} filters={filters} />
      ))}
      <View style={[styles.card, styles.moreCard]}>
        <Button xClass="btn004Blue" onPress={openAllResults}>
          <View style={styles.moreTitle}>
            <Text xClass={['Button2', 'white']}>See More</Text>
            <ChevronRight aria-hidden width={14} height={14} color="white" />
          </View>
        </Button>
      </View>
    </CardRow>
  );
}

function DoctorCard({ doctor: searchHit, filters }: { doctor: DoctorSearchResult; filters?: BookingFilters }) {
  // `_source` is the record that is handed to the profile and the booking, while `_setup` supplies
  // the name, titles, picture and schedule shown on the card.
  const { _source: doctor, _setup: cardContent } = searchHit;
  const { doctorUser, titlesAndSpecialties, eas: earliestSchedule } = cardContent;
  const navigation = useNavigation();
  const [openBooking, isOpening] = useOpenBooking();
  const today = usePhilippineDay();
  // An empty text hides the schedule together with its label. The `!!` in the condition below
  // turns the text into a boolean, because React Native doesn't accept a bare string outside
  // `Text`.
  const schedule = formatEarliestSchedule(earliestSchedule, today, doctor.provider);
  // This is a function so that the session ID is looked up on the press and not when the card is
  // drawn. `filters` stays undefined if the session has none for the search.
  const createBookingParams = () => ({
    _bookingSession: getSession().sessionID,
    _referrer: 'CHATBOTRESULT',
    filters,
  });
  return (
    <View role="group" aria-label={doctorUser.name} style={styles.card}>
      <View style={[styles.doctorRow, styles.growing]}>
        <View style={styles.texts}>
          <Text xClass="Body2">{doctorUser.name}</Text>
          <Text xClass="Body3" numberOfLines={1}>
            {titlesAndSpecialties}
          </Text>
          {!!schedule && (
            <>
              <Text xClass={['Label1', 'gray600']} numberOfLines={2}>
                Earliest Available Schedule:
              </Text>
              <Text xClass="Body5">{schedule}</Text>
            </>
          )}
        </View>
        <DoctorAvatar avatar_url={doctorUser.avatar} gender={doctor.gender} style={styles.avatar} />
      </View>
      <Button
        xClass="btn004Blue"
        title="view profile"
        onPress={() => navigation.navigate(ScreenNames.DoctorProfile, { data: doctor, ...createBookingParams() })}
        style={styles.wideButton}
      />
      <Button
        xClass="btn004Unselected"
        title="Book Appointment"
        isLoading={isOpening}
        onPress={() => openBooking(doctor, createBookingParams())}
        style={styles.wideButton}
      />
    </View>
  );
}

/**
 * `moreCard` has to follow `card` in the style array, as its `width: 'auto'` overrides the fixed
 * 240. `growing` gives the spare height to the middle of a card, which keeps the buttons at the
 * bottom when neighbouring cards have longer texts.
 */
const styles = StyleSheet.create({
  // `paddingLeft` aligns the first card with the text bubbles.
  row: { gap: 10, paddingTop: 8, paddingLeft: 52, paddingRight: 12 },
  card: {
    width: 240,
    gap: 10,
    padding: 14,
    borderRadius: 10,
    borderTopLeftRadius: 4,
    backgroundColor: Theme.Colors.brand.gray10,
  },
  growing: { flexGrow: 1 },
  wideButton: { alignSelf: 'stretch' },
  doctorRow: { flexDirection: 'row', gap: 8 },
  texts: { flex: 1, gap: 4 },
  avatar: { width: 48, height: 48 },
  moreCard: { width: 'auto', justifyContent: 'center' },
  moreTitle: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
