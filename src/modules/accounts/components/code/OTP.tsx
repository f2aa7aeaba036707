import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';

import type { TextInputRef } from '@/components/inputs/TextInput';
import { useErrorAria } from '@/components/inputs/useErrorAria';
import { Headings } from '@/components/text/Headings';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { Language } from '@/texts/Language';

import { CodeInput, type CodeInputProps } from './CodeInput';
import { CodeStatus, type CodeStatusProps } from './CodeStatus';
import { DurationInSeconds, type OTPVerificationTypes, SnackbarID } from './constants';
import { type Countdown, useCountdown } from './useCountdown';

export type OTPRef = {
  focus: () => void;
  blur: () => void;
  /** Shows the error message again after typing has hidden it. */
  showError: () => void;
  /** Starts the countdown again. When it ends, the patient can request another code. */
  createTimer: (seconds?: number) => void;
  /** Ends the countdown, so that the patient can request another code immediately. */
  removeTimer: () => void;
};

type OTPProps = Omit<CodeInputProps, 'ref' | 'label' | 'hasError' | 'analyticsID'> &
  Omit<CodeStatusProps, 'secondsUntilResend' | 'analyticsID' | 'errorAriaProps'> & {
    ref?: Ref<OTPRef>;
    /** Whether the code was sent to a mobile number or to an email address. */
    verificationType?: keyof typeof OTPVerificationTypes;
    /** The mobile number or email address that the code was sent to. */
    text: string;
    durationInSeconds?: number;
    onCountdownValueChange?: (countdown: Countdown) => void;
    analyticsIDObj?: { OTPIn?: string; resend?: string };
  };

/**
 * A form for a one-time code. Shows the error message until the patient types again. After a minute, the patient can
 * request another code.
 */
export function OTP({
  ref,
  verificationType,
  text: recipient,
  onChangeText,
  errorMessage,
  advice,
  onRetryCodeCheck,
  onSignInInstead,
  onResend,
  hasResendOption = Boolean(onResend),
  isResending,
  durationInSeconds = DurationInSeconds,
  onCountdownValueChange,
  analyticsIDObj: analyticsIDs,
  ...inputProps
}: OTPProps) {
  const inputRef = useRef<TextInputRef>(null);
  const [hasError, setHasError] = useErrorVisibility(errorMessage);
  const errorAria = useErrorAria(hasError && errorMessage);
  const countdownSeconds = hasResendOption ? durationInSeconds : 0;
  const countdown = useCountdown(countdownSeconds, onCountdownValueChange);
  const { seconds: secondsUntilResend, createTimer, removeTimer } = countdown;
  useImperativeHandle(ref, () => ({
    focus: () => inputRef.current?.focus(),
    blur: () => inputRef.current?.blur(),
    showError: () => setHasError(true),
    createTimer,
    removeTimer,
  }));

  const handleChangeText = (code: string) => {
    setHasError(false);
    onChangeText(code);
  };
  const headingID = verificationType === 'email' ? 'txt953' : 'txt030';
  const textArgs = { strings: [recipient] };
  return (
    <SnackbarConsumer id={SnackbarID} position="bottom">
      <Headings heading={Language.get(headingID)} level={1} subheading={Language.get('txt341', textArgs)} />
      <View style={{ marginTop: 30, marginBottom: 10 }}>
        <CodeInput
          {...inputProps}
          {...errorAria.field}
          ref={inputRef}
          label={String(Language.get('txt341__stringOnly', textArgs))}
          onChangeText={handleChangeText}
          hasError={hasError}
          analyticsID={analyticsIDs?.OTPIn}
        />
      </View>
      <CodeStatus
        errorMessage={hasError ? errorMessage : undefined}
        errorAriaProps={errorAria.error}
        advice={advice}
        onRetryCodeCheck={onRetryCodeCheck}
        onSignInInstead={onSignInInstead}
        onResend={onResend}
        hasResendOption={hasResendOption}
        isResending={isResending}
        secondsUntilResend={secondsUntilResend}
        analyticsID={analyticsIDs?.resend}
      />
    </SnackbarConsumer>
  );
}

/** Returns whether the error message is visible, and a function to show or hide it. A new message is always visible. */
function useErrorVisibility(errorMessage?: string) {
  const [isErrorVisible, setIsErrorVisible] = useState(Boolean(errorMessage));
  const [previousMessage, setPreviousMessage] = useState(errorMessage);
  // Change the state while rendering, so that a new message is never rendered with the previous visibility.
  if (errorMessage !== previousMessage) {
    setPreviousMessage(errorMessage);
    setIsErrorVisible(Boolean(errorMessage));
  }
  return [isErrorVisible, setIsErrorVisible] as const;
}

/** The `target` for snackbar messages about the code. */
OTP.__snackbarID = SnackbarID;
