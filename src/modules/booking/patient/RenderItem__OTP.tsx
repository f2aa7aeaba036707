import { View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { codeLength } from '@/modules/accounts/components/code/constants';
import { OTP } from '@/modules/accounts/components/code/OTP';
import { mobilenumberMasker } from '@/modules/accounts/tokens';
import type { FormItems } from '@/modules/forms/types';

import { getFormMobileNumber } from '../formData';
import type { BookingItemProps, BookingItems, SharedData } from '../types';
import { useNumberVerification } from './useNumberVerification';

/** Asks for the code that was sent to the mobile number of a new patient. */
export function RenderItem__OTP(props: BookingItemProps<'otp'>) {
  const verification = useNumberVerification(props);
  const { stage, problem } = verification;
  if (stage === 'starting') return null;
  if (stage === 'failed') {
    return (
      <View style={{ alignItems: 'center', gap: 20 }}>
        {problem && <ProblemNote {...problem} />}
        <Button title="Retry" onPress={verification.retry} />
      </View>
    );
  }
  return (
    <OTP
      ref={verification.codeInputRef}
      autoFocus={false}
      text={mobilenumberMasker(verification.mobilenumber)}
      charLength={codeLength}
      value={verification.code}
      onChangeText={verification.handleChangeCode}
      errorMessage={verification.errorMessage}
      onResend={verification.handleResend}
      isResending={verification.isResending}
    />
  );
}

/**
 * The verified number has to be the mobile number of the booking. The patient may have entered another number after the
 * verification.
 */
RenderItem__OTP.__validator = (
  { value: verifiedNumber }: BookingItems['otp'],
  _standardValidator: unknown,
  formItems: FormItems,
  { formConfiguration }: SharedData,
) => {
  const bookingNumber = getFormMobileNumber(formConfiguration, formItems as BookingItems);
  return { valid: (Boolean(verifiedNumber) && verifiedNumber === bookingNumber) || null };
};
