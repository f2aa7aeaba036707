import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { PersonIcon } from '@/components/icons/PersonIcon';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { DoctorRow } from '../../components/DoctorRow';
import type { UniqueProfile } from '../../uniqueProfiles';

type Props = { profile: UniqueProfile };

/** Shows a person and the doctors who have a patient record of that person. */
export const PersonCard = memo(function PersonCard({ profile }: Props) {
  return (
    <ShadowPanel style={styles.card}>
      <View style={styles.person}>
        <PersonIcon />
        <Text role="heading" xClass={['Title3', 'flexShrink']}>
          {profile.name}
        </Text>
      </View>
      {profile.doctors.map(({ id, name, mainspecialty, profile_url, gender }) => (
        <DoctorRow key={id} name={name} mainspecialty={mainspecialty} picture={profile_url} gender={gender} />
      ))}
    </ShadowPanel>
  );
});

const styles = StyleSheet.create({
  card: { gap: Theme.Spacing.BASE, padding: Theme.Spacing.BASE },
  person: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
});
