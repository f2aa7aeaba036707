/*
 * Tells the patient that a doctor is inactive and offers a way on. The specialty names from the
 * route are matched against the store once, when the modal opens. If at least one remains, the
 * button closes the modal and opens a search for these specialties, otherwise it only closes the
 * modal.
 */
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

import { omitHiddenFilters } from '../filters';
import { openSearchResults } from '../search/openSearchResults';
import { findSpecialty } from '../search/referenceFilters';
import type { ReferenceItem } from '../types';

/** Opens instead of a doctor's profile if the doctor takes no bookings. Suggests doctors with the same specialties. */
export function InactiveDoctorModal({ route }: ScreenProps<'Modal__InactiveDoctor'>) {
  const navigation = useNavigation();
  // The initializer runs only once, so the button's title and its action agree even if the
  // specialty list finishes loading while the modal is open.
  const [specializations] = useState(() => getSearchableSpecialties(route.params?.specializations));
  const canSuggestDoctors = specializations.length > 0;
  const findDoctorsText = Language.get('txt929');
  const goBackText = Language.get('txt996');

  const handlePress = () => {
    // After the first press the modal loses the focus. Without this check, a quick second press
    // would call `goBack` again and close the screen below.
    if (!navigation.isFocused()) return;
    navigation.goBack();
    if (!canSuggestDoctors) return;
    // Keeps what the patient has chosen before, such as a maximum fee, but drops filters like the
    // name or usertag, which would narrow the search to one doctor.
    const previousFilters = omitHiddenFilters(store.getState().Booking.filters);
    // The new specialties come last in the object, so they replace earlier ones.
    const filters = { ...previousFilters, specializations };
    const routeParams = {};
    openSearchResults(filters, routeParams, { isSpecialtyChosenByApp: true });
  };

  return (
    <ModalWrapper>
      <ModalPanel>
        <View style={styles.content}>
          <LineIllustration drawing={Stethoscope} badge={Moon} size={165} />
          <Text role="heading" xClass={['Body2', 'textCenter']}>
            {Language.get('txt931')}
          </Text>
          <Button xClass="btn004Blue" title={canSuggestDoctors ? findDoctorsText : goBackText} onPress={handlePress} />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

/** Returns the specialties with these names. Skips names that the app's list of specialties doesn't contain. */
function getSearchableSpecialties(specialtyNames: string[] = []): ReferenceItem[] {
  const { referenceData, allReferenceLastUpdate } = store.getState().Booking;
  // Tells an unknown name from a list that hasn't arrived. With a loaded list that has only
  // Cardiology, ["Alchemy", "Cardiology"] gives just Cardiology.
  const isSpecialtyListLoaded = Boolean(allReferenceLastUpdate);
  const specialties: ReferenceItem[] = [];
  for (const name of specialtyNames) {
    const specialty = findSpecialty(referenceData, name);
    if (specialty) specialties.push(specialty);
    // Until the list of specialties is loaded, the app can't check the name. So keep the name.
    else if (!isSpecialtyListLoaded) specialties.push({ name });
  }
  return specialties;
}

const styles = StyleSheet.create({ content: { alignItems: 'center', gap: 20 } });
