import { installFakeClock } from '@test/clock';
import { AppFrame } from '@test/openScreen';
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { createRef, useState } from 'react';

import { OTP, type OTPRef } from './OTP';

const entry = createRef<OTPRef>();
const call = (operation: keyof OTPRef, ...given: number[]) => act(() => entry.current?.[operation](...given));

/** Keeps the error after it was read, and leaves the focus alone. */
function Host() {
  const [code, setCode] = useState('');
  return (
    <OTP
      ref={entry}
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

it('lets its host take the focus, bring an error back and set the time until another code', async () => {
  render(<Host />, { wrapper: AppFrame });
  const field = screen.getByLabelText(/^Type the 6-digit code sent to/);
  expect(field).not.toHaveFocus();
  call('focus');
  expect(field).toHaveFocus();

  await userEvent.keyboard('1');
  expect(screen.queryByRole('alert')).toBeNull();
  call('showError');
  expect(screen.getByRole('alert')).toHaveTextContent('Invalid code.');

  expect(screen.getByText('Code should arrive in 60')).toBeVisible();
  call('removeTimer');
  expect(screen.getByRole('link', { name: 'Resend now' })).toBeVisible();
  call('createTimer', 5);
  expect(screen.getByText('Code should arrive in 5')).toBeVisible();
  call('blur');
  expect(field).not.toHaveFocus();
});

it('offers another code at once after the phone’s clock was set back', async () => {
  const clock = installFakeClock();
  render(<Host />, { wrapper: AppFrame });
  await clock.advance(1000);
  expect(screen.getByText('Code should arrive in 59')).toBeVisible();
  jest.setSystemTime(Date.now() - 600_000);
  await clock.advance(1000);
  expect(screen.getByRole('link', { name: 'Resend now' })).toBeVisible();
});
