import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { StackedProfilePicture } from './StackedProfilePicture';
import type { ShownPerson } from './savedProfiles';

type Props = { doctorUser: ShownPerson; patientUser: ShownPerson; onPress: () => void; deleteOnPress: () => void };

/** A patient's record at a doctor, to open or to delete. */
export const PatientDoctorItem = ({ doctorUser, patientUser, onPress, deleteOnPress }: Props) => (
  <ShadowPanel onPress={onPress} style={styles.row}>
    <StackedProfilePicture bottomUser={patientUser} topUser={doctorUser} />
    <View style={styles.words}>
      <Text xClass="Body2">{doctorUser.name}</Text>
      <Text xClass="Body1">{patientUser.name}</Text>
    </View>
    <Touchable aria-label={`Delete ${patientUser.name}`} onPress={deleteOnPress} style={styles.cross}>
      <CrossCircleIcon color={Theme.Colors.brand.watermelon} />
    </Touchable>
  </ShadowPanel>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 15,
    marginVertical: 7.5,
    paddingHorizontal: 15,
    paddingVertical: 10,
  },
  words: { flex: 1 },
  cross: { width: 20, height: 20 },
});
