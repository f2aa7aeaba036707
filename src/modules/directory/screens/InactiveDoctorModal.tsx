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

import { getVisibleFilters } from '../filters';
import { openSearchResults } from '../search/openSearchResults';
import { findSpecialty } from '../search/referenceFilters';
import type { ReferenceItem } from '../types';

/** Opens instead of a doctor's profile if the doctor takes no bookings. Suggests doctors with the same specialties. */
export function InactiveDoctorModal({ route }: ScreenProps<'Modal__InactiveDoctor'>) {
  const navigation = useNavigation();
  const [specializations] = useState(() => getReferenceItems(route.params?.specializations));
  const canSuggestDoctors = specializations.length > 0;
  const findDoctorsText = Language.get('txt929');
  const goBackText = Language.get('txt996');

  const handlePress = () => {
    if (!navigation.isFocused()) return;
    navigation.goBack();
    if (!canSuggestDoctors) return;
    const filters = { ...getVisibleFilters(store.getState().Booking.filters), specializations };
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

/** Converts the names of specialties to reference items. Skips names that the list of specialties doesn't contain. */
function getReferenceItems(specialtyNames: string[] = []): ReferenceItem[] {
  const { referenceData, allReferenceLastUpdate } = store.getState().Booking;
  const isSpecialtyListLoaded = Boolean(allReferenceLastUpdate);
  const referenceItems: ReferenceItem[] = [];
  for (const name of specialtyNames) {
    const referenceItem = findSpecialty(referenceData, name);
    if (referenceItem) referenceItems.push(referenceItem);
    // Until the list of specialties is loaded, the app can't check the name. So keep the name.
    else if (!isSpecialtyListLoaded) referenceItems.push({ name });
  }
  return referenceItems;
}

const styles = StyleSheet.create({ content: { alignItems: 'center', gap: 20 } });
