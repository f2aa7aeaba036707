/*
 * Checks that a card shows a person and reacts to a press only while it is enabled, and that the
 * choice of a compact style falls back to the base style.
 */
import { press } from '@test/press';
import { render, screen } from '@testing-library/react';

import { chooseCardStyle } from './cardStyles';
import { ProfileCard } from './ProfileCard';

it('renders a person, and is pressable unless it is disabled', async () => {
  const handlePress = jest.fn();
  const doctor = { name: 'Ana Reyes', mainspecialty: 'Pediatrics', secondaryProfile: { name: 'Ben Cruz' } };
  const { rerender } = render(<ProfileCard MainProfile={doctor} onPress={handlePress} />);
  // "BC" are the initials of Ben Cruz, so the card has passed the secondary profile on to the
  // picture.
  expect(screen.getByText('BC')).toBeInTheDocument();
  await press(/Ana Reyes/);
  expect(handlePress).toHaveBeenCalledTimes(1);

  rerender(<ProfileCard MainProfile={doctor} onPress={handlePress} disabled />);
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.getByText('Pediatrics')).toBeInTheDocument();
});

it('uses the compact variant of a style if there is one', () => {
  expect(chooseCardStyle('Chatty', { isCompact: true })).toBe('ChattyCompact');
  expect(chooseCardStyle('Chatty', { isCompact: false })).toBe('Chatty');
  // The list of styles has no "ProfileItemSelectedCompact", so the base style stays.
  expect(chooseCardStyle('ProfileItemSelected', { isCompact: true })).toBe('ProfileItemSelected');
});
