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

/** Takes the code that a clinic has sent to a patient, and leads to the record behind it. */
export function InviteCodeScreen() {
  const navigation = useNavigation();
  const { field, code, type, isComplete, submit, isBusy } = useInviteCode();
  const explain = () => navigation.navigate('Modal__GenericSimpleAlertModal', { __modifierKey: 'InviteCodeInfo' });

  return (
    <PlainScreen
      ready
      headType="close"
      title={Language.get('txt572')}
      scrollProps={{ contentContainerStyle: styles.screen }}
    >
      <View style={styles.entry}>
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {Language.get('txt1185')}
        </Text>
        <View style={styles.fieldArea}>
          <SnackbarConsumer id={SnackbarID} position="bottom">
            <TextField
              ref={field}
              autoFocus
              autoCapitalize="none"
              autoCorrect={false}
              aria-label={Language.get('txt1187')}
              placeholder={Language.get('txt1187')}
              value={code}
              onChangeText={type}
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
          isLoading={isBusy}
          onPress={submit}
        />
      </View>
      <View style={styles.help}>{Language.get('txt1186', { functions: { $1: explain } })}</View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  screen: { flexGrow: 1 },
  entry: {
    flexGrow: 1,
    alignItems: 'center',
    gap: Theme.Spacing.LARGE,
    paddingVertical: Theme.Spacing.LARGE,
    // The heading's second line just fits.
    paddingHorizontal: Theme.Spacing.MEDIUM,
  },
  // With room for a message under the field.
  fieldArea: { alignSelf: 'stretch', alignItems: 'center', paddingBottom: 40, zIndex: 1 },
  field: { width: 240 },
  help: { alignItems: 'center', padding: Theme.Spacing.LARGE },
});
