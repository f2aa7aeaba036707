import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Icon } from '@/components/icons/Icon';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { ArchivedOrMergedIndicator } from '@/modules/queueTokens/components/ArchivedOrMergedIndicator';
import { ProfileCard } from '@/modules/queueTokens/components/ProfileCard';
import { Language } from '@/texts/Language';

import { useDoctorAndPatientQuery } from './useDoctorAndPatientQuery';

type Props = ScreenProps<'Modal__ClaimedInviteCode'>;

/**
 * Opens if the account already has the patient record of the entered invite code. A patient record contains a patient's
 * data at one doctor.
 */
export function ClaimedInviteCodeModal({ route }: Props) {
  const navigation = useNavigation();
  const { doctor, patient, isArchivedOrMerged, isLoaded, loadingProps } = useDoctorAndPatientQuery(route.params?.token);
  return (
    <ModalWrapper>
      <ModalPanel>
        <Touchable aria-label="Close" onPress={navigation.goBack} style={styles.closeButton}>
          <Icon name="close" size={24} />
        </Touchable>
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {Language.get('txt596')}
        </Text>
        <View style={styles.profiles}>
          <ProfileCard xClass="ClaimedProfile" compact disabled showShadowPanel={false} MainProfile={doctor} />
          <ProfileCard xClass="ClaimedProfile" compact disabled showShadowPanel={false} MainProfile={patient} />
          <ArchivedOrMergedIndicator merged={isArchivedOrMerged} />
          {!isLoaded && <LoadingOrError contentName="The profile" {...loadingProps} />}
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  closeButton: { alignSelf: 'flex-end', width: 24, height: 24 },
  profiles: {
    gap: Theme.Spacing.LARGE,
    marginTop: Theme.Spacing.LARGE,
    padding: Theme.Spacing.BASE,
    borderWidth: 1,
    borderRadius: Theme.Borders.radius.default,
    borderColor: Theme.Colors.brand.gray200,
  },
});
