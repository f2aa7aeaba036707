import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { TextField } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useKeyboardShown } from '@/core/hooks/useKeyboardShown';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { ErrorText, requiredText } from '@/modules/forms/engine/FieldLabel';

import { UnverifiedProfileCard } from '../../components/UnverifiedProfileCard';
import { BirthdateField } from './BirthdateField';
import { useVerifyProfile } from './useVerifyProfile';

type Props = ScreenProps<'Account/VerifyProfileForm'>;

/**
 * Lets the patient verify or remove a patient record (a patient's data at one doctor) that a clinic has created for the
 * account's mobile number. A verified record is added to the account.
 */
export function Screen__VerifyProfileForm({ route }: Props) {
  const unverifiedRecord = route.params?.unverifiedTokenDetail;
  const recordToken = unverifiedRecord?.token ?? '';
  const storedProfile = useAppSelector((state) => state.DoctorPatientsList.unverifiedTokens[recordToken]);
  const form = useVerifyProfile(recordToken);
  const { isLastNameMissing, isBirthdateMissing, actions } = form;
  const isKeyboardShown = useKeyboardShown();
  const showsFooter = !isKeyboardShown && !storedProfile?.verified;

  return (
    <PlainScreen
      ready
      title="Verify Profile"
      headType="close"
      showLoading={actions.isRemoving}
      lastComponentFloating={false}
      lastComponent={showsFooter && <Footer {...actions} />}
    >
      <View style={styles.form}>
        {unverifiedRecord && (
          <UnverifiedProfileCard
            unverifiedToken={unverifiedRecord}
            verified={storedProfile?.verified}
            lastName={storedProfile?.lastName}
          />
        )}
        <Text xClass={['Body1', 'gray400']}>Verify your profile by completing this form.</Text>
        <View style={styles.field}>
          <Label text="Last Name" isMissing={isLastNameMissing} />
          <TextField
            aria-label="Last Name"
            autoCapitalize="words"
            autoCorrect={false}
            valid={!isLastNameMissing}
            value={form.lastName}
            onChangeText={form.setLastName}
          />
        </View>
        <View style={styles.field}>
          <Label text="Birthdate" isMissing={isBirthdateMissing} />
          <BirthdateField isMissing={isBirthdateMissing} value={form.birthdate} onChange={form.setBirthdate} />
        </View>
      </View>
    </PlainScreen>
  );
}

const Label = ({ text, isMissing }: { text: string; isMissing: boolean }) => (
  <Text xClass="Label1">
    {text}
    {isMissing && <ErrorText> ({requiredText})</ErrorText>}
  </Text>
);

type FooterProps = ReturnType<typeof useVerifyProfile>['actions'];

const Footer = ({ canVerify, verify, isVerifying, remove, isRemoving, problem }: FooterProps) => (
  <View style={styles.footer}>
    {problem && <ProblemNote {...problem} />}
    {/* The button only looks disabled. A press on it marks the empty fields. */}
    <Button
      xClass={canVerify ? 'btn004Blue' : 'btn004BlueDisabled'}
      title="Verify"
      isLoading={isVerifying}
      onPress={verify}
    />
    <Text xClass="Body1">
      Don’t recognize this profile?{' '}
      <Text
        role="link"
        xClass={['Hyperlink1', 'linkColor']}
        disabled={isRemoving}
        style={isRemoving && styles.disabledLink}
        onPress={remove}
      >
        Remove it
      </Text>
    </Text>
  </View>
);

const styles = StyleSheet.create({
  form: { gap: Theme.Spacing.LARGE, padding: Theme.Spacing.LARGE },
  field: { gap: Theme.Spacing.SMALL },
  footer: { alignItems: 'center', gap: Theme.Spacing.BASE, padding: Theme.Spacing.LARGE },
  disabledLink: { opacity: 0.5 },
});
