import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { TextField } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { Language } from '@/texts/Language';

import { SnackbarID, useInviteCode } from './useInviteCode';

/**
 * The patient enters an invite code from a clinic. The code adds the patient record (the patient's data at one doctor)
 * to the account.
 */
export function InviteCodeScreen() {
  const navigation = useNavigation();
  const { fieldRef, inviteCode, setInviteCode, isComplete, submit, isSubmitting } = useInviteCode();
  const openExplanation = () =>
    navigation.navigate('Modal__GenericSimpleAlertModal', { __modifierKey: 'InviteCodeInfo' });

  return (
    <PlainScreen
      ready
      headType="close"
      title={Language.get('txt572')}
      scrollProps={{ contentContainerStyle: styles.screen }}
    >
      <View style={styles.form}>
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {Language.get('txt1185')}
        </Text>
        <View style={styles.fieldArea}>
          <SnackbarConsumer id={SnackbarID} position="bottom">
            <TextField
              ref={fieldRef}
              autoFocus
              autoCapitalize="none"
              autoCorrect={false}
              aria-label={Language.get('txt1187')}
              placeholder={Language.get('txt1187')}
              value={inviteCode}
              onChangeText={setInviteCode}
              onSubmitEditing={isComplete ? submit : undefined}
              style={styles.field}
              textStyle={{ textAlign: 'center' }}
            />
          </SnackbarConsumer>
        </View>
        <Button
          xClass={isComplete ? 'btn004Blue' : 'btn004BlueDisabled'}
          title={Language.get('txt575')}
          disabled={!isComplete}
          isLoading={isSubmitting}
          onPress={submit}
        />
      </View>
      <View style={styles.help}>{Language.get('txt1186', { functions: { $1: openExplanation } })}</View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  screen: { flexGrow: 1 },
  form: {
    flexGrow: 1,
    alignItems: 'center',
    gap: Theme.Spacing.LARGE,
    paddingVertical: Theme.Spacing.LARGE,
    // With a larger padding, the heading would need a third line.
    paddingHorizontal: Theme.Spacing.MEDIUM,
  },
  // The padding is the space for an error message below the field.
  fieldArea: { alignSelf: 'stretch', alignItems: 'center', paddingBottom: 40, zIndex: 1 },
  field: { width: 240 },
  help: { alignItems: 'center', padding: Theme.Spacing.LARGE },
});
