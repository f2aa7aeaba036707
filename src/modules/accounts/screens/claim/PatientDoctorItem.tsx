import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { CircledCrossIcon } from './CircledCrossIcon';
import { StackedProfilePicture } from './StackedProfilePicture';
import type { ShownPerson } from './savedProfiles';

type Props = {
  /** Nothing shows without one. */
  token?: string;
  doctorUser?: ShownPerson;
  patientUser?: ShownPerson;
  /** In place of the doctor's name, and of the patient's, where there is none. */
  nameSubstitute?: string;
  subtitleSubstitute?: string;
  clickable?: boolean;
  showDeleteButton?: boolean;
  showUnverifiedBadge?: boolean;
  /** Why the record can't be claimed. */
  tokenErrorMessage?: string;
  onPress?: (token: string) => void;
  deleteOnPress?: (token: string) => void;
};

/** A patient's record at a doctor, to open or to delete. */
export function PatientDoctorItem(props: Props) {
  const { token, doctorUser, patientUser, tokenErrorMessage, onPress, deleteOnPress } = props;
  const { clickable = true, showDeleteButton = true, showUnverifiedBadge = false } = props;
  if (!token) return null;
  const doctor = doctorUser?.name || props.nameSubstitute;
  const patient = patientUser?.name || props.subtitleSubstitute;

  return (
    <ShadowPanel
      onPress={clickable ? () => onPress?.(token) : undefined}
      style={[styles.row, !clickable && styles.flat]}
    >
      {doctorUser && patientUser && <StackedProfilePicture bottomUser={patientUser} topUser={doctorUser} />}
      <View style={styles.words}>
        <Text xClass="Body2">{doctor}</Text>
        <Text xClass="Body1">{patient}</Text>
        {showUnverifiedBadge && <Text xClass={['Body5', 'linkColor']}>Press to claim this profile</Text>}
        {!!tokenErrorMessage && (
          <Text role="alert" xClass={['Body5', 'error']} style={styles.error}>
            {tokenErrorMessage}
          </Text>
        )}
      </View>
      {showDeleteButton && (
        <Touchable aria-label={`Delete ${patient}`} onPress={() => deleteOnPress?.(token)} style={styles.cross}>
          <CircledCrossIcon />
        </Touchable>
      )}
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 15,
    marginVertical: 7.5,
    paddingHorizontal: 15,
    paddingVertical: 10,
  },
  flat: { boxShadow: 'none', backgroundColor: Theme.Colors.brand.background },
  words: { flex: 1 },
  error: { marginTop: 15, marginBottom: 10 },
  cross: { width: 20, height: 20 },
});
