import { useNavigation } from '@react-navigation/native';
import Moon from '@tabler/icons/outline/moon.svg';
import Stethoscope from '@tabler/icons/outline/stethoscope.svg';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { store } from '@/core/store/store';
import { Language } from '@/texts/Language';

import { visibleFilters } from '../filters';
import { openSearchResults } from '../search/openSearchResults';
import { specialtyNamed } from '../search/referenceFilters';

/** Stands in for the profile of a doctor who takes no bookings, and offers others of the same specialties. */
export function InactiveDoctorModal({ route }: ScreenProps<'Modal__InactiveDoctor'>) {
  const navigation = useNavigation();
  const [specializations] = useState(() => {
    const { referenceData, allReferenceLastUpdate } = store.getState().Booking;
    // Before the list has come, the name has to do.
    const unlisted = (name: string) => (allReferenceLastUpdate ? [] : { name });
    return (
      route.params?.specializations?.flatMap((name) => specialtyNamed(referenceData, name) ?? unlisted(name)) ?? []
    );
  });

  const goOn = () => {
    if (!navigation.isFocused()) return;
    navigation.goBack();
    if (!specializations.length) return;
    const filters = { ...visibleFilters(store.getState().Booking.filters), specializations };
    openSearchResults(filters, {}, { proposesSpecialty: true });
  };

  return (
    <ModalWrapper>
      <ModalPanel>
        <View style={styles.content}>
          <LineIllustration drawing={Stethoscope} badge={Moon} size={165} />
          <Text role="heading" xClass={['Body2', 'textCenter']}>
            {Language.get('txt931')}
          </Text>
          <Button
            xClass="btn004Blue"
            title={Language.get(specializations.length ? 'txt929' : 'txt996')}
            onPress={goOn}
          />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({ content: { alignItems: 'center', gap: 20 } });
