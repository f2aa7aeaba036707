/*
 * Shows the registration form above a bar with the submit button, while `useRegistration` holds
 * the form's state, sends the request and opens the next screen. The optional number from the
 * route decides two things at once: with it, the screen shows the number as text and the form has
 * no field for it; without it, the text is missing and the form asks for the number. Invalid
 * fields and refusals by the back end both appear as a note in the bar.
 */
import { StyleSheet, View } from 'react-native';

import { BottomBar } from '@/components/bottom/BottomBar';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { toObjectEnum } from '@/core/values';
import { FormComponent } from '@/modules/forms/FormComponent';

import { useRegistration } from './useRegistration';

const AnalyticsID = toObjectEnum(['CreateAcc_SubmitBtn']);

type Props = ScreenProps<'Flow__Accounts/Register'>;

/** Registers a new account. Usually opens after a sign-in with a mobile number that has no account. */
export function RegisterScreen({ route }: Props) {
  const mobilenumber = route.params?.mobilenumber;
  const { form, problem, register, isRegistering } = useRegistration(mobilenumber);
  return (
    <PlainScreen
      lastComponentFloating={false}
      lastComponent={
        <BottomBar relative style={styles.bottom}>
          {problem && <ProblemNote {...problem} />}
          <Button
            title="Submit"
            analyticsID={AnalyticsID.CreateAcc_SubmitBtn}
            isLoading={isRegistering}
            onPress={register}
          />
        </BottomBar>
      }
    >
      <View style={styles.content}>
        <Text xClass="Title1" role="heading" aria-level={1}>
          Account Information
        </Text>
        {mobilenumber && (
          <Text xClass="Body1">
            You are logging in with this mobile number <Text xClass="linkColor">{mobilenumber}</Text>
          </Text>
        )}
        <Text xClass="Body1">Please complete the following details to proceed.</Text>
        <FormComponent {...form.props} gap={Theme.Spacing.BASE} />
      </View>
    </PlainScreen>
  );
}

/**
 * The column in `bottom` puts the note above the button. Its gap takes effect only while there is
 * a note.
 */
const styles = StyleSheet.create({
  content: { gap: Theme.Spacing.MEDIUM, padding: Theme.Spacing.LARGE, paddingTop: 0 },
  bottom: { flexDirection: 'column', gap: Theme.Spacing.MEDIUM, paddingVertical: Theme.Spacing.MEDIUM },
});
