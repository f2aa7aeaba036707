import { View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { codeLength } from '@/modules/accounts/components/code/constants';
import { OTP } from '@/modules/accounts/components/code/OTP';
import { mobilenumberMasker } from '@/modules/accounts/tokens';
import type { FormItems } from '@/modules/forms/types';

import { getFormMobileNumber } from '../answers';
import type { BookingItemProps, BookingItems, SharedData } from '../types';
import { useNumberCheck } from './useNumberCheck';

/** Takes the code that went to a new patient's number. */
export function RenderItem__OTP(props: BookingItemProps<'otp'>) {
  const { stage, problem, mobilenumber, entry, code, errorMessage, typeCode, retry, resend, isResending } =
    useNumberCheck(props);
  if (stage === 'starting') return null;
  if (stage === 'failed') {
    return (
      <View style={{ alignItems: 'center', gap: 20 }}>
        {problem && <ProblemNote {...problem} />}
        <Button title="Retry" onPress={retry} />
      </View>
    );
  }
  return (
    <OTP
      ref={entry}
      autoFocus={false}
      text={mobilenumberMasker(mobilenumber)}
      charLength={codeLength}
      value={code}
      onChangeText={typeCode}
      errorMessage={errorMessage}
      onResend={resend}
      isResending={isResending}
    />
  );
}

/** Only the number that the booking will carry counts. */
RenderItem__OTP.__validator = ({ value }: BookingItems['otp'], _: unknown, data: FormItems, shared: SharedData) => ({
  valid: (Boolean(value) && value === getFormMobileNumber(shared.formConfiguration, data as BookingItems)) || null,
});
