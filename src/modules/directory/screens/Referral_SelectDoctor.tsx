import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseContentV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { useOnePress } from '@/core/hooks/useOnePress';
import type { ScreenProps } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { doctorNameCreator } from '@/modules/queueTokens/doctorName';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';
import { findDoctor } from '../service';

type Params = RouteParams['Modal__ReferralSelectDoctor'];

function tellOfFailure() {
  const message = 'Failed to load doctor profile. Please try again later.';
  tellError(message, { fallbackToRoot: true });
}

function useReferral({ usertags, forBooking }: Params) {
  const navigation = useNavigation();
  const [isReady, setReady] = useState(false);
  const isOnlyOne = usertags.length === 1;

  const [choose] = useOnePress(async (usertag: string) => {
    if (forBooking)
      return navigation.dispatch(StackActions.replace('FormScreen', { formType: 'BookingAppointment', usertag }));
    const data = await findDoctor(usertag).catch(() => 'failed' as const);
    if (!navigation.isFocused()) return;
    if (data === 'failed') {
      if (isOnlyOne) navigation.goBack();
      tellOfFailure();
    } else if (data) navigation.dispatch(StackActions.replace(ScreenNames.DoctorProfile, { data }));
    else if (isOnlyOne) navigation.dispatch(StackActions.replace('Modal__InactiveDoctor'));
    else navigation.navigate('Modal__InactiveDoctor');
  });

  const start = useEffectEvent(async () => {
    if (isOnlyOne) return choose(usertags[0] ?? '');
    await Promise.all(usertags.map((doctorTag) => new Promise<void>((any) => getDoctorDetails({ doctorTag, any }))));
    if (usertags.some((usertag) => store.getState().Booking.doctorData[usertag])) return setReady(true);
    // Nobody could choose among rows without names.
    if (!navigation.isFocused()) return;
    navigation.goBack();
    tellOfFailure();
  });
  useEffect(() => void start(), []);

  return { isReady, choose };
}

/** Asks which of the doctors of a referral letter is meant. With one there is nothing to ask. */
export function Referral_SelectDoctor({ route: { params } }: ScreenProps<'Modal__ReferralSelectDoctor'>) {
  const { isReady, choose } = useReferral(params);
  const doctors = useAppSelector((state) => state.Booking.doctorData);
  const [selected, setSelected] = useState(params.selected);
  const heading = params.forBooking ? 'Choose a doctor to book with' : 'Choose a doctor to view their profile';

  return (
    <ModalWrapper label={heading}>
      {isReady ? (
        <ModalPanel style={styles.panel}>
          <Text role="heading" xClass={['Title1', 'textCenter']}>
            {heading}
          </Text>
          <ScrollView role="radiogroup" aria-label={heading}>
            {[...new Set(params.usertags)].map((usertag) => {
              const { name, provider, hideSalutation } = doctors[usertag] ?? {};
              return (
                <RadioSelection
                  key={usertag}
                  label={doctorNameCreator(name, provider, hideSalutation)}
                  selected={usertag === selected}
                  onPress={() => setSelected(usertag)}
                />
              );
            })}
          </ScrollView>
          <View style={styles.button}>
            <Button
              xClass={selected ? 'btn004Blue' : 'btn004BlueDisabled'}
              title={Language.get('txt297')}
              disabled={!selected}
              onPress={() => selected && choose(selected)}
            />
          </View>
        </ModalPanel>
      ) : (
        <ActivityIndicator size={48} color="white" />
      )}
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseContentV3, flexShrink: 1, gap: 15, maxHeight: 570 },
  button: { alignItems: 'center' },
});
