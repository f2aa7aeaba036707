import { press } from '@test/press';
import { render, screen } from '@testing-library/react';

import { ProfileCard } from './ProfileCard';
import { classInEffect } from './profileClasses';

it('shows a person, and can be pressed unless it is off', async () => {
  const open = jest.fn();
  const doctor = { name: 'Ana Reyes', mainspecialty: 'Pediatrics', secondaryProfile: { name: 'Ben Cruz' } };
  const { rerender } = render(<ProfileCard MainProfile={doctor} onPress={open} />);
  expect(screen.getByText('BC')).toBeInTheDocument();
  await press(/Ana Reyes/);
  expect(open).toHaveBeenCalledTimes(1);

  rerender(<ProfileCard MainProfile={doctor} onPress={open} disabled />);
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.getByText('Pediatrics')).toBeInTheDocument();
});

it('takes the smaller form of a look that has one', () => {
  expect([classInEffect('Chatty', true), classInEffect('Chatty', false)]).toEqual(['ChattyCompact', 'Chatty']);
  expect(classInEffect('ProfileItemSelected', true)).toBe('ProfileItemSelected');
});
