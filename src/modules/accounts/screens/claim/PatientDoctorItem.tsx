import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { CircledCrossIcon } from './CircledCrossIcon';
import { StackedProfilePicture } from './StackedProfilePicture';
import type { RecordPerson } from './savedRecords';

type Props = {
  /** The token of the patient record. Without it, nothing is rendered. */
  token?: string;
  doctorUser?: RecordPerson;
  patientUser?: RecordPerson;
  /** Shown if the doctor has no name. */
  nameSubstitute?: string;
  /** Shown if the patient has no name. */
  subtitleSubstitute?: string;
  clickable?: boolean;
  showDeleteButton?: boolean;
  showUnverifiedBadge?: boolean;
  /** Why the patient record can't be claimed (added to the account). */
  tokenErrorMessage?: string;
  onPress?: (token: string) => void;
  deleteOnPress?: (token: string) => void;
};

/** Shows the doctor and the patient of a patient record, with a button to delete the record. */
export function PatientDoctorItem(props: Props) {
  const { token, doctorUser, patientUser, tokenErrorMessage, onPress, deleteOnPress } = props;
  const { clickable = true, showDeleteButton = true, showUnverifiedBadge = false } = props;
  if (!token) return null;
  const doctorName = doctorUser?.name || props.nameSubstitute;
  const patientName = patientUser?.name || props.subtitleSubstitute;

  return (
    <ShadowPanel
      onPress={clickable ? () => onPress?.(token) : undefined}
      style={[styles.row, !clickable && styles.flat]}
    >
      {doctorUser && patientUser && <StackedProfilePicture bottomUser={patientUser} topUser={doctorUser} />}
      <View style={styles.texts}>
        <Text xClass="Body2">{doctorName}</Text>
        <Text xClass="Body1">{patientName}</Text>
        {showUnverifiedBadge && <Text xClass={['Body5', 'linkColor']}>Press to claim this profile</Text>}
        {!!tokenErrorMessage && (
          <Text role="alert" xClass={['Body5', 'error']} style={styles.error}>
            {tokenErrorMessage}
          </Text>
        )}
      </View>
      {showDeleteButton && (
        <Touchable
          aria-label={`Delete ${patientName}`}
          onPress={() => deleteOnPress?.(token)}
          style={styles.deleteButton}
        >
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
  texts: { flex: 1 },
  error: { marginTop: 15, marginBottom: 10 },
  deleteButton: { width: 20, height: 20 },
});
