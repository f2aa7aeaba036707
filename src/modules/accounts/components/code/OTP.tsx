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
  /** Shows the error again after somebody has typed. */
  showError: () => void;
  /** Lets the time begin anew after which another code is offered. */
  createTimer: (seconds?: number) => void;
  /** Offers another code at once. */
  removeTimer: () => void;
};

type OTPProps = Omit<CodeInputProps, 'ref' | 'label' | 'hasError' | 'analyticsID'> &
  Omit<CodeStatusProps, 'seconds' | 'analyticsID' | 'errorTie'> & {
    ref?: Ref<OTPRef>;
    /** By which way the code came. */
    verificationType?: keyof typeof OTPVerificationTypes;
    /** Where it was sent. */
    text: string;
    durationInSeconds?: number;
    onCountdownValueChange?: (countdown: Countdown) => void;
    analyticsIDObj?: { OTPIn?: string; resend?: string };
  };

/** Takes a one-time code, says what is wrong with it until somebody types, and offers another one after a minute. */
export function OTP({
  ref,
  verificationType,
  text,
  onChangeText,
  errorMessage,
  note,
  onRetry,
  onSignIn,
  onResend,
  hasResendOption = Boolean(onResend),
  isResending,
  durationInSeconds = DurationInSeconds,
  onCountdownValueChange,
  analyticsIDObj: ids,
  ...settings
}: OTPProps) {
  const input = useRef<TextInputRef>(null);
  const [hasError, setHasError] = useShownError(errorMessage);
  const errorTie = useErrorAria(hasError && errorMessage);
  const countdown = useCountdown(hasResendOption ? durationInSeconds : 0, onCountdownValueChange);
  const { seconds, createTimer, removeTimer } = countdown;
  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
    showError: () => setHasError(true),
    createTimer,
    removeTimer,
  }));

  const type = (code: string) => {
    setHasError(false);
    onChangeText(code);
  };
  const destination = { strings: [text] };
  return (
    <SnackbarConsumer id={SnackbarID} position="bottom">
      <Headings
        heading={Language.get(verificationType === 'email' ? 'txt953' : 'txt030')}
        level={1}
        subheading={Language.get('txt341', destination)}
      />
      <View style={{ marginTop: 30, marginBottom: 10 }}>
        <CodeInput
          {...settings}
          {...errorTie.field}
          ref={input}
          label={String(Language.get('txt341__stringOnly', destination))}
          onChangeText={type}
          hasError={hasError}
          analyticsID={ids?.OTPIn}
        />
      </View>
      <CodeStatus
        errorMessage={hasError ? errorMessage : undefined}
        errorTie={errorTie.error}
        {...{ note, onRetry, onSignIn, onResend, hasResendOption, isResending, seconds }}
        analyticsID={ids?.resend}
      />
    </SnackbarConsumer>
  );
}

/** Whether the error shows: each new one does. */
function useShownError(errorMessage?: string) {
  const [isShown, setIsShown] = useState(Boolean(errorMessage));
  const [former, setFormer] = useState(errorMessage);
  if (errorMessage !== former) {
    setFormer(errorMessage);
    setIsShown(Boolean(errorMessage));
  }
  return [isShown, setIsShown] as const;
}

/** The target of messages about the code. */
OTP.__snackbarID = SnackbarID;
