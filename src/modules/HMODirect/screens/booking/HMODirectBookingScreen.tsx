import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';

import { HMODirectBanner } from '../../components/HMODirectBanner';
import { demoPrefix } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { BookNowQuestion, NoDoctors } from './pieces';
import { useJoinQueue } from './useJoinQueue';
import { usePartnerDoctors } from './usePartnerDoctors';

/** Asks for whom the consultation is, where there is a choice; the choice of a doctor has a screen of its own. */
export function HMODirectBookingScreen({ route }: ScreenProps<'hmodirect/booking'>) {
  const { partnercode, demo } = route.params;
  const navigation = useNavigation();
  const ownScreen = useOwnScreen();
  const memberships = useAppSelector((state) => state.HMODirect.memberships[partnercode]) ?? [];
  const members = demo ? [demoPrefix + partnercode] : memberships;
  const doctors = usePartnerDoctors(partnercode);
  const [join, busy] = useJoinQueue(route.params);
  const [chosen, choose] = useState<string>();

  const isOnlyMember = members.length === 1;
  const memberid = isOnlyMember ? members[0] : chosen;
  const [doctor, secondDoctor] = doctors.value ?? [];
  const chooseDoctor = useCallback(
    () => ownScreen.replace(ScreenNames.selectionScreen, { memberid, partnercode, demo }),
    [ownScreen, memberid, partnercode, demo],
  );
  const handsOver = isOnlyMember && Boolean(secondDoctor);
  useEffect(() => {
    if (handsOver) chooseDoctor();
  }, [handsOver, chooseDoctor]);

  if (!doctor || handsOver) return <NoDoctors {...doctors} />;
  const confirm = () => memberid && (secondDoctor ? chooseDoctor() : join(memberid, doctor.usertag));
  if (isOnlyMember) {
    return (
      <BookNowQuestion partnercode={partnercode} busy={busy} onLater={navigation.goBack} onConfirm={confirm}>
        <Text xClass="Title1">Hi!</Text>
      </BookNowQuestion>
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
          isPrimaryLoading={busy}
          onPressPrimary={confirm}
        />
      }
    >
      <View style={styles.page}>
        <HMODirectBanner partnerCode={partnercode} />
        <Text role="heading" xClass="Title1">
          You're booking for...
        </Text>
        <View role="radiogroup" aria-label="Member" style={styles.members}>
          {members.map((id) => (
            <RadioSelection
              key={id}
              label={id}
              inverted
              selected={id === chosen}
              onPress={() => choose(id)}
              containerStyle={[styles.member, id === chosen && styles.chosen]}
            />
          ))}
        </View>
      </View>
    </PlainScreen>
  );
}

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
  chosen: { borderColor: Theme.Colors.brand.dodgerblue },
});
