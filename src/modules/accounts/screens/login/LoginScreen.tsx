import { useDeferredValue } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '@/components/buttons/Button';
import { useErrorAria } from '@/components/inputs/useErrorAria';
import { KeyboardAV } from '@/components/layout/KeyboardAV';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { StretchIn } from '@/components/widgets/motion/StretchIn';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useAppSelector } from '@/core/store/useAppSelector';
import { CodePushSyncRenderlessComponent } from '@/core/version/CodePushSyncRenderlessComponent';
import { NewVersion } from '@/core/version/NewVersion';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import { FormField__PhoneNumber } from '@/modules/forms/phone/FormField__PhoneNumber';

import { LOGOUT_STATUS } from '../../constants';
import { AnalyticsID, LogoutStatusMessage } from './constants';
import { HasMembershipLogin } from './HasMembershipLogin';
import { LoginFooter } from './LoginFooter';
import { useSignIn } from './useSignIn';
import { Welcome } from './Welcome';

const mobileNumberItem: PhoneNumberItem = {
  id: 'mobileNumber',
  type: 'phoneNumber',
  placeholder: '   Mobile Number',
  autoFocus: true,
  allowTestAccount: true,
};
const analyticsIDs = { input: AnalyticsID.Login_MobileIn, country: AnalyticsID.Login_CountryFlagBtn };

/** The first screen if no account is signed in. The patient enters a mobile number to sign in or to register. */
export function LoginScreen() {
  const { top } = useSafeAreaInsets();
  const hasSessionExpired = useAppSelector((state) => state.Account.logoutStatus === LOGOUT_STATUS.expired);
  const { hasNumber, setMobileNumber, problem, signIn, isSigningIn } = useSignIn();
  // If `problem` has no `advice`, the entered number is invalid. Screen readers then connect the error with the field.
  const numberError = !problem?.advice && problem?.message;
  const errorAria = useErrorAria(numberError);
  // Renders the footer later, so that the patient can enter the number as soon as possible.
  const shouldShowFooter = useDeferredValue(true, false);

  return (
    <KeyboardAV style={[styles.screen, { paddingTop: top }]}>
      <CodePushSyncRenderlessComponent />
      <Welcome />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <NewVersion />
        <View style={styles.form}>
          <Text xClass={['Title3', 'textCenter']}>Enter your mobile number and get started</Text>
          {hasSessionExpired && (
            <Text role="status" xClass={['Body1', 'textCenter', 'linkColor']}>
              {LogoutStatusMessage.expired}
            </Text>
          )}
          <FormField__PhoneNumber
            item={mobileNumberItem}
            setValue={setMobileNumber}
            analyticsIDObj={analyticsIDs}
            showClearButton
            onSubmit={signIn}
            errorAriaProps={errorAria.field}
          />
          {problem && (
            <StretchIn {...errorAria.error}>
              <ProblemNote {...problem} />
            </StretchIn>
          )}
          {hasNumber ? (
            <StretchIn>
              <Button
                title={problem ? 'Try again' : 'Continue'}
                analyticsID={AnalyticsID.Login_ContinueBtn}
                isLoading={isSigningIn}
                onPress={signIn}
              />
            </StretchIn>
          ) : (
            <HasMembershipLogin />
          )}
        </View>
        {shouldShowFooter && <LoginFooter />}
      </ScrollView>
    </KeyboardAV>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.Colors.brand.white },
  content: { flexGrow: 1 },
  // Reserves space for the button, so that the content below doesn't move when the button appears.
  form: { gap: Theme.Spacing.BASE, minHeight: 170, padding: Theme.Spacing.LARGE, paddingTop: Theme.Spacing.MEDIUM },
});
