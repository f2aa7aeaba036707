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

const mobileNumberField: PhoneNumberItem = {
  id: 'mobileNumber',
  type: 'phoneNumber',
  placeholder: '   Mobile Number',
  autoFocus: true,
  allowTestAccount: true,
};
const touches = { input: AnalyticsID.Login_MobileIn, country: AnalyticsID.Login_CountryFlagBtn };

/** Where a signed-out app begins: a mobile number leads to its code, or to a new account. */
export function LoginScreen() {
  const { top } = useSafeAreaInsets();
  const hasExpired = useAppSelector((state) => state.Account.logoutStatus === LOGOUT_STATUS.expired);
  const { hasNumber, takeNumber, problem, signIn, isBusy } = useSignIn();
  // A failure without advice is the number's own.
  const errorTie = useErrorAria(!problem?.advice && problem?.message);
  // The field stands first, since that is what people came for.
  const showsFooter = useDeferredValue(true, false);

  return (
    <KeyboardAV style={[styles.screen, { paddingTop: top }]}>
      <CodePushSyncRenderlessComponent />
      <Welcome />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <NewVersion />
        <View style={styles.entry}>
          <Text xClass={['Title3', 'textCenter']}>Enter your mobile number and get started</Text>
          {hasExpired && (
            <Text role="status" xClass={['Body1', 'textCenter', 'linkColor']}>
              {LogoutStatusMessage.expired}
            </Text>
          )}
          <FormField__PhoneNumber
            item={mobileNumberField}
            setValue={takeNumber}
            analyticsIDObj={touches}
            showClearButton
            onSubmit={signIn}
            errorTie={errorTie.field}
          />
          {problem && (
            <StretchIn {...errorTie.error}>
              <ProblemNote {...problem} />
            </StretchIn>
          )}
          {hasNumber ? (
            <StretchIn>
              <Button
                title={problem ? 'Try again' : 'Continue'}
                analyticsID={AnalyticsID.Login_ContinueBtn}
                isLoading={isBusy}
                onPress={signIn}
              />
            </StretchIn>
          ) : (
            <HasMembershipLogin />
          )}
        </View>
        {showsFooter && <LoginFooter />}
      </ScrollView>
    </KeyboardAV>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.Colors.brand.white },
  content: { flexGrow: 1 },
  // Tall enough for the button, so that what follows stays where it is when the button appears.
  entry: { gap: Theme.Spacing.BASE, minHeight: 170, padding: Theme.Spacing.LARGE, paddingTop: Theme.Spacing.MEDIUM },
});
