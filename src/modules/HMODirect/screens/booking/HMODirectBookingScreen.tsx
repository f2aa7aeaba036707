/*
 * Settles which member the consultation is for, then either joins the queue or hands over to the
 * doctor selection. The numbers of members and doctors decide the path. One member and several
 * doctors skip this screen, one member and one doctor lead to a yes/no question, and otherwise the
 * patient picks a member from a list. The chosen member id travels on as a route parameter or
 * straight into `joinQueue`.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';

import { HMODirectBanner } from '../../components/HMODirectBanner';
import { demoPrefix } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { BookingQuestion, DoctorsLoadingScreen } from './bookingComponents';
import { useJoinQueue } from './useJoinQueue';
import { usePartnerDoctors } from './usePartnerDoctors';

/** Lets the patient choose which insured person needs the consultation. */
export function HMODirectBookingScreen({ route }: ScreenProps<'hmodirect/booking'>) {
  const { partnercode, demo } = route.params;
  const navigation = useNavigation();
  const ownScreen = useScreenActions();
  // An account without memberships for this insurer gives an empty list: the page then has no
  // options and "Confirm" stays disabled.
  const accountMemberIds = useAppSelector((state) => state.HMODirect.memberships[partnercode]) ?? [];
  // For partner code "zirarira" this gives "demo_zirarira". Demo mode has just this one id, so it
  // always takes the path for a single member.
  const demoMemberId = demoPrefix + partnercode;
  const memberIds = demo ? [demoMemberId] : accountMemberIds;
  const doctorsQuery = usePartnerDoctors(partnercode);
  const { joinQueue, isJoining } = useJoinQueue(route.params);
  const [selectedId, setSelectedId] = useState<string>();

  const isOnlyMember = memberIds.length === 1;
  // A single member counts as chosen without a tap. With several, this stays undefined until the
  // patient selects one.
  const memberid = isOnlyMember ? memberIds[0] : selectedId;
  // Both are undefined while the list is loading, after a failed load and for an empty list.
  const [firstDoctor, secondDoctor] = doctorsQuery.value ?? [];
  const hasSeveralDoctors = Boolean(secondDoctor);
  // Replaces this screen instead of opening another on top. Otherwise, going back from the
  // selection would lead here and be forwarded again. The callback is memoized because the effect
  // below depends on it.
  const openDoctorSelection = useCallback(
    () => ownScreen.replace(ScreenNames.selectionScreen, { memberid, partnercode, demo }),
    [ownScreen, memberid, partnercode, demo],
  );
  const shouldSkipScreen = isOnlyMember && hasSeveralDoctors;
  // This hook has to stay above the early returns, since React needs the same hooks in the same
  // order on each render.
  useEffect(() => {
    if (shouldSkipScreen) openDoctorSelection();
  }, [shouldSkipScreen, openDoctorSelection]);

  // When the screen is being skipped, the doctors are already there, so this shows a spinner until
  // the replacement happens.
  if (!firstDoctor || shouldSkipScreen) return <DoctorsLoadingScreen {...doctorsQuery} />;
  const handleConfirm = () => {
    if (!memberid) return;
    // The list may include unavailable doctors, and the selection screen is what separates them.
    // Only a sole doctor is booked from here.
    if (hasSeveralDoctors) openDoctorSelection();
    else void joinQueue(memberid, firstDoctor.usertag);
  };
  // There is exactly one doctor at this point, as several would have skipped the screen. So
  // confirming here joins the queue directly.
  if (isOnlyMember) {
    return (
      <BookingQuestion
        partnercode={partnercode}
        isBooking={isJoining}
        onLater={navigation.goBack}
        onConfirm={handleConfirm}
      >
        <Text xClass="Title1">Hi!</Text>
      </BookingQuestion>
    );
  }
  return (
    <PlainScreen
      topBarType="default"
      lastComponentFloating={false}
      lastComponent={
        <BottomButton
          onlyPrimary
          primaryTitle="Confirm"
          primaryDisabled={!memberid}
          isPrimaryLoading={isJoining}
          onPressPrimary={handleConfirm}
        />
      }
    >
      <View style={styles.page}>
        <HMODirectBanner partnerCode={partnercode} />
        <Text role="heading" xClass="Title1">
          You're booking for...
        </Text>
        <View role="radiogroup" aria-label="Member" style={styles.members}>
          {memberIds.map((id) => (
            <RadioSelection
              key={id}
              label={id}
              inverted
              selected={id === selectedId}
              onPress={() => setSelectedId(id)}
              containerStyle={[styles.member, id === selectedId && styles.selectedMember]}
            />
          ))}
        </View>
      </View>
    </PlainScreen>
  );
}

/**
 * The transparent border of an unselected member takes up the same space as the blue one, so
 * selecting a member doesn't shift the layout.
 */
const styles = StyleSheet.create({
  page: { gap: 10, paddingHorizontal: 20 },
  members: { gap: 10 },
  member: {
    flexDirection: 'row-reverse',
    alignItems: 'center',
    padding: 16,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: 'transparent',
  },
  selectedMember: { borderColor: Theme.Colors.brand.dodgerblue },
});
