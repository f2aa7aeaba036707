import { StyleSheet, View } from 'react-native';

import { Icon } from '@/components/icons/Icon';
import { PersonIcon } from '@/components/icons/PersonIcon';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { toTitleCase } from '@/core/text';
import type { UnverifiedProfile, UnverifiedToken } from '@/modules/queueTokens/types';

import { profileColors } from './colors';
import { DoctorRow } from './DoctorRow';

type Props = Pick<UnverifiedProfile, 'verified' | 'lastName'> & {
  unverifiedToken: UnverifiedToken;
  onPress?: () => void;
};

/**
 * Shows a patient record (a patient's data at one doctor) that a clinic has created for the account's mobile number.
 * The last name is hidden until the patient has verified the record.
 */
export function UnverifiedProfileCard({
  unverifiedToken: unverifiedRecord,
  verified: isVerified = false,
  lastName = '',
  onPress,
}: Props) {
  const { doctor, patient } = unverifiedRecord;
  const statusColor = isVerified ? profileColors.verified : profileColors.unverifiedLight;
  return (
    <ShadowPanel onPress={isVerified ? undefined : onPress} style={styles.card}>
      <DoctorRow name={doctor?.fullname} mainspecialty={doctor?.mainspecialty} picture={doctor?.profileurl} />
      <View style={styles.patient}>
        <PersonIcon />
        <Text xClass="Body2" style={[styles.name, !isVerified && styles.unverified]}>
          {patient?.firstname} {isVerified ? toTitleCase(lastName) : '*****'}
        </Text>
        <Text xClass="Body5" style={{ color: statusColor }}>
          {isVerified ? 'Verified' : 'Unverified'}
        </Text>
        <Icon name={isVerified ? 'check-circle' : 'clock'} size={20} color={statusColor} />
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { gap: Theme.Spacing.BASE, padding: Theme.Spacing.BASE, borderRadius: 20 },
  patient: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
  name: { flex: 1 },
  unverified: { color: profileColors.unverified },
});
