/*
 * Shows the entry of a one-time code, and a progress view while the code is checked and after it
 * was accepted. `usePendingVerification` supplies what is known about the sent code,
 * `useCodeEntry` holds the typed digits and the state of the check, and `useResendCode` requests
 * another code. `CodeScreen` connects them and keeps the time of the last sending, because the
 * entry form comes and goes with each check.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { useBackKey } from '@/core/hooks/useBackKey';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Language } from '@/texts/Language';

import { AnalyticsID, codeLength, DurationInSeconds } from '../../components/code/constants';
import { OTP, type OTPRef } from '../../components/code/OTP';
import type { OTPParams, PendingVerification } from './modifiers/BaseModifier';
import { useCodeEntry } from './useCodeEntry';
import { useCodeNavigation } from './useCodeNavigation';
import { usePendingVerification } from './usePendingVerification';
import { useResendCode } from './useResendCode';

type Props = ScreenProps<'OTPScreen'>;

const analyticsIDs = { OTPIn: AnalyticsID.OTP_OTPIn, resend: AnalyticsID.OTP_ResendLink };

/**
 * The patient enters a one-time code, for example to sign in. `params.type` selects a modifier, which checks the code
 * and opens the next screen. All modifiers are listed in `modifiers.ts`.
 */
export function OTPScreen({ route: { params = {} } }: Props) {
  const { isReady, pendingVerification } = usePendingVerification(params);
  if (!isReady) return null;
  // After a registration, the patient may have to enter another code to claim a patient record. The key resets the
  // screen for that code.
  return <CodeScreen key={params.type} params={params} pendingVerification={pendingVerification} />;
}

/**
 * Separate from `OTPScreen` so that its state, including the start of the countdown, begins only
 * when the verification is ready. `pendingVerification` can still be undefined then, so each
 * access to it has to allow for that.
 */
function CodeScreen({ params, pendingVerification }: { params: OTPParams; pendingVerification?: PendingVerification }) {
  const { goBack, hasExitButton, screenActions } = useCodeNavigation({
    backTo: params.backTo,
    backToWhenSignedOut: pendingVerification?.backTo,
  });
  const codeEntry = useCodeEntry({ pendingVerification, screenActions, params });
  const { isChecking, screenState } = codeEntry;
  const otpRef = useRef<OTPRef>(null);
  // `OTP` unmounts while a code is checked, so this screen remembers when the last code was sent.
  const [sentAt, setSentAt] = useState(Date.now);
  // Calculated on each render, not every second; the result is the starting value for an `OTP`
  // that mounts again. If the duration is 60 and the code was sent 25.9 seconds ago, 60 - 25 = 35
  // seconds remain. Later than that, `Math.max` keeps the value at 0.
  const secondsSinceSent = Math.floor((Date.now() - sentAt) / 1000);
  const remainingSeconds = codeEntry.canResendImmediately ? 0 : Math.max(0, DurationInSeconds - secondsSinceSent);

  // The typed digits belong to the previous code, so they are cleared. The time is set twice on
  // purpose: `createTimer` restarts the countdown of the mounted `OTP`, while `sentAt` serves the
  // next one that mounts. The ref is null while a check hides the form, hence the optional calls.
  const handleSent = () => {
    codeEntry.changeCode('');
    codeEntry.wasResendResponseLostRef.current = false;
    setSentAt(Date.now());
    otpRef.current?.createTimer(DurationInSeconds);
    otpRef.current?.focus();
  };
  // Without a response, it is unknown whether a new code was sent. The typed digits and the
  // countdown therefore stay as they are, and only the flag is set.
  const handleResponseLost = () => {
    codeEntry.wasResendResponseLostRef.current = true;
  };
  const { resendCode, isResending } = useResendCode(pendingVerification, {
    onSent: handleSent,
    onResponseLost: handleResponseLost,
    onRejected: codeEntry.offerSignIn,
  });
  // The back key takes the same way as the screen's own back and exit buttons.
  useBackKey(goBack);
  usePreventLeaving(isChecking);

  // Both states keep the progress view after the check has ended. Otherwise the form would appear
  // again before the next screen opens.
  const isCodeAccepted = screenState === 'success' || screenState === 'postProcess';

  // The form and the progress view exclude each other, so every check unmounts `OTP`. What has to
  // survive this, such as the digits and the error message, comes from `codeEntry`.
  return (
    <PlainScreen
      onPress={goBack}
      scrollProps={{ contentContainerStyle: styles.content }}
      lastComponent={
        hasExitButton && <BottomButton onlyPrimary primaryTitle={Language.get('txt748')} onPressPrimary={goBack} />
      }
    >
      {isChecking || isCodeAccepted ? (
        <View role="status" style={styles.progress}>
          <ActivityIndicator size={100} />
          {isCodeAccepted && <Text xClass={['Body1', 'textCenter']}>{pendingVerification?.successMessage}</Text>}
        </View>
      ) : (
        <View style={styles.form}>
          <OTP
            ref={otpRef}
            value={codeEntry.code}
            onChangeText={(code) => codeEntry.changeCode(code, { isResending })}
            charLength={codeLength}
            durationInSeconds={remainingSeconds}
            verificationType={pendingVerification?.OTPVerificationType}
            text={pendingVerification?.partialText ?? ''}
            errorMessage={codeEntry.errorMessage}
            advice={codeEntry.advice}
            onRetryCodeCheck={codeEntry.retryCheck}
            onSignInInstead={codeEntry.canSignIn ? goBack : undefined}
            onResend={resendCode}
            isResending={isResending}
            analyticsIDObj={analyticsIDs}
          />
        </View>
      )}
    </PlainScreen>
  );
}

/**
 * `flexGrow` stretches the content to the height of the screen, without which `progress` couldn't
 * centre the spinner vertically.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, marginHorizontal: 20 },
  progress: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
  form: { paddingTop: 10 },
});
