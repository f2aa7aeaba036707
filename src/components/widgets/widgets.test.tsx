import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';

import { settings } from '@/core/config';

import { DoctorAvatar } from './avatars/DoctorAvatar';
import { TabMenu } from './TabMenu';

const picture = (container: HTMLElement) => container.querySelector('img')?.getAttribute('src') ?? null;

it('a doctor’s picture comes from the file server, and neither a slow nor a broken one hides another doctor’s', () => {
  const { container, rerender } = render(<DoctorAvatar avatar_url="/doctors/ana.png" gender="1" />);
  expect(picture(container)).toBe(`${settings.filesURL}doctors/ana.png`);

  rerender(<DoctorAvatar avatar_url="https://pictures.example/cora.png" gender="1" />);
  expect(picture(container)).toBe('https://pictures.example/cora.png');
  fireEvent.error(container.querySelector('img') as HTMLElement);
  expect(picture(container)).toBeNull();

  rerender(<DoctorAvatar avatar_url="https://pictures.example/ben.png" gender="0" />);
  expect(picture(container)).toBe('https://pictures.example/ben.png');
});

const menus = [
  { id: 'ongoing', label: 'Ongoing' },
  { id: 'completed', label: 'Completed' },
  { id: 'cancelled', label: 'Cancelled' },
  { id: 'refunded', label: 'Refunded' },
];

function Orders() {
  const [selected, select] = useState('ongoing');
  const notifs = { ongoing: 100, completed: 99, cancelled: 0, refunded: -1 };
  return <TabMenu menus={menus} selectedID={selected} notifs={notifs} onPress={({ id }) => select(id)} />;
}

it('a tab menu shows what is selected and how much waits behind each tab', async () => {
  render(<Orders />);
  const tabs = screen.getAllByRole('tab').map((tab) => tab.textContent);
  expect(tabs).toEqual(['Ongoing99+', 'Completed99', 'Cancelled', 'Refunded']);

  await userEvent.click(screen.getByText('Cancelled'));
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('Cancelled');
});
