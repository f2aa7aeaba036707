import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { Language } from '@/texts/Language';

import type { ContactKind } from '../../constants';
import { CodeInput, type CodeInputProps } from './CodeInput';
import { CodeStatus, type CodeStatusProps } from './CodeStatus';
import { SnackbarID } from './constants';

type OTPProps = Omit<CodeInputProps, 'label' | 'analyticsID' | 'hasError'> &
  Omit<CodeStatusProps, 'analyticsID'> & {
    /** By which way the code came. */
    verificationType?: ContactKind;
    /** Where it was sent. */
    text: string;
    /** How many codes were sent from here; each one lets the countdown start anew. */
    codesSent?: number;
    analyticsIDObj?: { OTPIn?: string; resend?: string };
  };

/** Takes a one-time code, says what is wrong with it until somebody types, and offers another one after a minute. */
export function OTP(props: OTPProps) {
  const { verificationType, text, codesSent = 0, errorMessage, note, analyticsIDObj: ids } = props;
  const { value, onChangeText, charLength, autoFocus } = props;
  const { onRetry, onResend, isResending, durationInSeconds } = props;
  const destination = { strings: [text] };

  return (
    <SnackbarConsumer id={SnackbarID} position="bottom">
      <Headings
        heading={Language.get(verificationType === 'email' ? 'txt953' : 'txt030')}
        subheading={Language.get('txt341', destination)}
      />
      <View style={{ marginTop: 30, marginBottom: 10 }}>
        <CodeInput
          key={codesSent}
          label={String(Language.get('txt341__stringOnly', destination))}
          {...{ value, onChangeText, charLength, autoFocus }}
          hasError={Boolean(errorMessage)}
          analyticsID={ids?.OTPIn}
        />
      </View>
      <CodeStatus
        key={`status ${codesSent}`}
        {...{ errorMessage, note, onRetry, onResend, isResending, durationInSeconds }}
        analyticsID={ids?.resend}
      />
    </SnackbarConsumer>
  );
}
