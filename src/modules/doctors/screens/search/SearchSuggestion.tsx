import Hospital from '@tabler/icons/outline/building-hospital.svg';
import Card from '@tabler/icons/outline/id.svg';
import Pin from '@tabler/icons/outline/map-pin.svg';
import Search from '@tabler/icons/outline/search.svg';
import Stethoscope from '@tabler/icons/outline/stethoscope.svg';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { REFERENCE_DATA_INDICES_TEXT } from '@/modules/directory/constants';
import { bookingUserMaker } from '@/modules/directory/doctorTexts';
import type { DirectoryDoctor } from '@/modules/directory/types';

import type { Suggestion } from './suggestions';

const icons: Partial<Record<Suggestion['category'], typeof Search>> = {
  'doctor-societies': Stethoscope,
  'doctor-specializations': Stethoscope,
  'doctor-specialization-categories': Stethoscope,
  'doctor-locations': Pin,
  'doctor-hmos': Card,
  'doctor-hospitals': Hospital,
};

const { purple } = Theme.Colors.brand;

function getNameWithSpecialty(doctor: DirectoryDoctor): string {
  const shouldAddDr = !doctor.hideSalutation;
  const shouldAddSpecialty = true;
  return bookingUserMaker(doctor, shouldAddDr, shouldAddSpecialty).name;
}

function getTexts({ category, name, doctor }: Suggestion): { title: string; categoryLabel?: string } {
  if (category === 'default') return { title: `Doctors named: ${name}` };
  const title = doctor ? getNameWithSpecialty(doctor) : name;
  const categoryLabel = doctor?.hideSalutation ? 'PROVIDER' : REFERENCE_DATA_INDICES_TEXT[category];
  return { title, categoryLabel };
}

type Props = Suggestion & { onPress: (suggestion: Suggestion) => Promise<void> };

export const SearchSuggestion = memo(function SearchSuggestion({ onPress, ...suggestion }: Props) {
  const { category, doctor } = suggestion;
  const { title, categoryLabel } = getTexts(suggestion);
  const Icon = icons[category] ?? Search;
  const [handlePress, isOpening] = useAsyncAction(() => onPress(suggestion));
  return (
    <Touchable aria-busy={isOpening} onPress={() => handlePress()} style={styles.row}>
      {doctor ? (
        <DoctorAvatar avatar_url={bookingUserMaker(doctor).avatar} gender={doctor.gender} style={styles.picture} />
      ) : (
        <View style={[styles.picture, styles.iconCircle]}>
          <Icon aria-hidden width={18} height={18} color={purple} />
        </View>
      )}
      <Text xClass={['Body1', 'flex']}>{title}</Text>
      {isOpening && <ActivityIndicator showLogo={false} size="small" />}
      {!!categoryLabel && !isOpening && (
        <Text xClass={['Label1', 'gray400', 'textRight']} style={styles.categoryLabel}>
          {categoryLabel}
        </Text>
      )}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 20,
    paddingVertical: 6,
  },
  picture: { width: 32, height: 32 },
  iconCircle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: purple + Theme.decimalToHex(0.12),
  },
  categoryLabel: { maxWidth: 100 },
});
