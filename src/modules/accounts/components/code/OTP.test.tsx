import { installFakeClock } from '@test/clock';
import { AppFrame } from '@test/openScreen';
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { createRef, useState } from 'react';

import { OTP, type OTPRef } from './OTP';

const otpRef = createRef<OTPRef>();
const callMethod = (name: keyof OTPRef, ...args: number[]) => act(() => otpRef.current?.[name](...args));

/** Always passes the same error message, and doesn't focus the input. */
function TestScreen() {
  const [code, setCode] = useState('');
  return (
    <OTP
      ref={otpRef}
      autoFocus={false}
      text="+639*****0150"
      charLength={6}
      value={code}
      onChangeText={setCode}
      errorMessage="Invalid code."
      hasResendOption
    />
  );
}

it('lets the screen set the focus, show the error again and change the countdown', async () => {
  render(<TestScreen />, { wrapper: AppFrame });
  const input = screen.getByLabelText(/^Type the 6-digit code sent to/);
  expect(input).not.toHaveFocus();
  callMethod('focus');
  expect(input).toHaveFocus();

  await userEvent.keyboard('1');
  expect(screen.queryByRole('alert')).toBeNull();
  callMethod('showError');
  expect(screen.getByRole('alert')).toHaveTextContent('Invalid code.');

  expect(screen.getByText('Code should arrive in 60')).toBeVisible();
  callMethod('removeTimer');
  expect(screen.getByRole('link', { name: 'Resend now' })).toBeVisible();
  callMethod('createTimer', 5);
  expect(screen.getByText('Code should arrive in 5')).toBeVisible();
  callMethod('blur');
  expect(input).not.toHaveFocus();
});

it('ends the countdown if the phone’s clock is set back', async () => {
  const clock = installFakeClock();
  render(<TestScreen />, { wrapper: AppFrame });
  await clock.advance(1000);
  expect(screen.getByText('Code should arrive in 59')).toBeVisible();
  jest.setSystemTime(Date.now() - 600_000);
  await clock.advance(1000);
  expect(screen.getByRole('link', { name: 'Resend now' })).toBeVisible();
});
