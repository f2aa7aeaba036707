import { render, screen } from '@testing-library/react';

import { ColorAvatar } from './ColorAvatar';

it.each([
  [{ name: 'Lab Staff' }, 'LS', 'rgb(255, 192, 203)'],
  [{ name: 'Patient' }, 'Pa', 'rgb(0, 128, 0)'],
  [{ name: 'Other', firstname: 'Test', middlename: 'ñ.', lastname: 'Patient' }, 'TÑ', 'rgb(206, 208, 211)'],
])('shows %j as %s with the background colour %s', (person, initials, backgroundColor) => {
  render(<ColorAvatar avatarUser={person} />);
  expect(screen.getByText(initials).parentElement).toHaveStyle({ backgroundColor });
});
