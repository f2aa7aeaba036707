/*
 * Renders the chat's two kinds of horizontal card rows: recommended specialties and recommended
 * doctors. A specialty card answers in the chat through `onPressChoice`, while the doctor cards
 * lead out of it, to a profile, a booking or the full search results. Those exits carry the
 * session's ID, which is read from the stored session at the time of the press. Specialties belong
 * to the session as a whole, but doctors and their filters are looked up by the ID that the
 * message carries.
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
import type { BookingFilters, PreparedHit } from '@/modules/directory/types';
import { useOpenBooking } from '@/modules/doctors/booking';

import { storedSession } from '../../turns/Turn';
import { onPressChoice } from './bubbles';

/**
 * The row's children stretch to the height of the tallest card.
 */
const CardRow = ({ children }: { children: ReactNode }) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
    {children}
  </ScrollView>
);

/**
 * Takes no message, because the recommendations are stored once per session: each bubble of this
 * kind shows the current ones.
 */
export function SpecializationRecommendationBubble() {
  const recoms = useAppSelector((state) => state.SearchBot.sessionObj.recoms);
  const known = useAppSelector((state) => state.Booking['doctor-specializations']);
  // Keeps only specialties whose name exactly equals one in the directory's list, including upper
  // and lower case. While that list is empty nothing matches, so the fallback below appears, and
  // the cards replace it as soon as a match exists.
  const listed = recoms.filter(({ specialty }) => known.some(({ name }) => name === specialty));
  if (!listed.length) return <SpecializationsMissing />;
  return (
    <CardRow>
      {listed.map(({ specialty, reason }) => (
        <View key={specialty} role="group" aria-label={specialty} style={styles.card}>
          <Text xClass={['Body2', 'uppercase']}>{specialty}</Text>
          <Text xClass="Paragraph2" style={styles.grows}>
            {reason}
          </Text>
          <Button
            xClass="btn004Blue"
            title="See Doctors"
            onPress={() => onPressChoice(`See ${specialty} doctors`, specialty)}
            style={styles.wide}
          />
        </View>
      ))}
    </CardRow>
  );
}

/** In a chat that was taken up again before the directory's lists have come. */
function SpecializationsMissing() {
  // `hasFailed` stays false while the lists are loading, so the patient sees an error with a retry
  // only after an attempt has finished and this fallback is still on the screen.
  const { ready, loading, fetchData } = useReferenceLists();
  return <LoadingOrError contentName="The specializations" hasFailed={ready && !loading} onRetry={fetchData} />;
}

/**
 * Each bubble has its own entry in both maps, so an older row keeps its doctors and filters after
 * a later search. If there is no entry for the doctors, the row still offers "See More".
 */
export function DoctorRecommendationBubble({ id = '' }: { id?: string }) {
  const doctors = useAppSelector((state) => state.SearchBot.sessionObj.doctorRecommendationsObj[id]);
  const filters = useAppSelector((state) => state.SearchBot.sessionObj.doctorSearchFilters[id]);
  // Reads the store when pressed instead of subscribing, since these values aren't shown and
  // needn't cause a render.
  const seeMore = () => {
    const { sessionID, recoms } = storedSession();
    // The filters of this bubble's own search take precedence over the general booking filters, so
    // the results continue the search that the patient sees here.
    openSearchResults(filters ?? store.getState().Booking.filters, {
      _bookingSession: sessionID,
      _recommendedSpecializations: recoms,
    });
  };
  // `usertag` is the React key for doctors without an `_id`.
  return (
    <CardRow>
      {doctors?.map((doctor) => (
        <DoctorCard key={doctor._id ?? doctor._source.usertag} doctor={doctor} filters={filters} />
      ))}
      <View style={[styles.card, styles.more]}>
        <Button xClass="btn004Blue" onPress={seeMore}>
          <View style={styles.moreTitle}>
            <Text xClass={['Button2', 'white']}>See More</Text>
            <ChevronRight aria-hidden width={14} height={14} color="white" />
          </View>
        </Button>
      </View>
    </CardRow>
  );
}

/**
 * `_source` is handed on to the profile and the booking, while `_setup` holds most of the prepared
 * texts that the card displays.
 */
function DoctorCard({ doctor: { _source, _setup }, filters }: { doctor: PreparedHit; filters?: BookingFilters }) {
  const navigation = useNavigation();
  const [openBooking, isOpening] = useOpenBooking();
  // An empty result hides the heading along with the schedule.
  const schedule = formatEarliestSchedule(_setup.eas, usePhilippineDay(), _source.provider);

  // A function rather than an object, so that the session's ID is read at the press. The profile
  // and the booking get the same origin, which marks the chatbot as the referrer.
  const origin = () => ({ _bookingSession: storedSession().sessionID, _referrer: 'CHATBOTRESULT', filters });
  return (
    <View role="group" aria-label={_setup.doctorUser.name} style={styles.card}>
      <View style={[styles.doctor, styles.grows]}>
        <View style={styles.words}>
          <Text xClass="Body2">{_setup.doctorUser.name}</Text>
          <Text xClass="Body3" numberOfLines={1}>
            {_setup.titlesAndSpecialties}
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
        <DoctorAvatar avatar_url={_setup.doctorUser.avatar} gender={_source.gender} style={styles.avatar} />
      </View>
      <Button
        xClass="btn004Blue"
        title="view profile"
        onPress={() => navigation.navigate(ScreenNames.DoctorProfile, { data: _source, ...origin() })}
        style={styles.wide}
      />
      <Button
        xClass="btn004Unselected"
        title="Book Appointment"
        isLoading={isOpening}
        onPress={() => openBooking(_source, origin())}
        style={styles.wide}
      />
    </View>
  );
}

/**
 * The left padding of 52 is the sum of the message row's padding of 8, the avatar's 36 and the gap
 * of 8 in the message list, so a change there has to be repeated here. `grows` takes up the spare
 * height of a shorter card, which keeps the buttons of all cards in a row at the bottom.
 */
const styles = StyleSheet.create({
  // The cards begin where the bubbles do, and scroll across the avatars' column.
  row: { gap: 10, paddingTop: 8, paddingLeft: 52, paddingRight: 12 },
  card: {
    width: 240,
    gap: 10,
    padding: 14,
    borderRadius: 10,
    borderTopLeftRadius: 4,
    backgroundColor: Theme.Colors.brand.gray10,
  },
  grows: { flexGrow: 1 },
  wide: { alignSelf: 'stretch' },
  doctor: { flexDirection: 'row', gap: 8 },
  words: { flex: 1, gap: 4 },
  avatar: { width: 48, height: 48 },
  more: { width: 'auto', justifyContent: 'center' },
  moreTitle: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
