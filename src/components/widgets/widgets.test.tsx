import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';

import { settings } from '@/core/config';

import { DoctorAvatar } from './avatars/DoctorAvatar';
import { TabMenu } from './TabMenu';

const getPictureURL = (container: HTMLElement) => container.querySelector('img')?.getAttribute('src') ?? null;

it('shows a doctor’s picture, also after the picture of another doctor has failed to load', () => {
  const { container, rerender } = render(<DoctorAvatar avatar_url="/doctors/ana.png" gender="1" />);
  expect(getPictureURL(container)).toBe(`${settings.filesURL}doctors/ana.png`);

  rerender(<DoctorAvatar avatar_url="https://pictures.example/cora.png" gender="1" />);
  expect(getPictureURL(container)).toBe('https://pictures.example/cora.png');
  fireEvent.error(container.querySelector('img') as HTMLElement);
  expect(getPictureURL(container)).toBeNull();

  rerender(<DoctorAvatar avatar_url="https://pictures.example/ben.png" gender="0" />);
  expect(getPictureURL(container)).toBe('https://pictures.example/ben.png');
});

const tabs = [
  { id: 'ongoing', label: 'Ongoing' },
  { id: 'completed', label: 'Completed' },
  { id: 'cancelled', label: 'Cancelled' },
  { id: 'refunded', label: 'Refunded' },
];

function OrderTabs() {
  const [selectedID, setSelectedID] = useState('ongoing');
  const badgeCounts = { ongoing: 100, completed: 99, cancelled: 0, refunded: -1 };
  return <TabMenu menus={tabs} selectedID={selectedID} notifs={badgeCounts} onPress={({ id }) => setSelectedID(id)} />;
}

it('shows the counts of the tabs and marks the selected tab', async () => {
  render(<OrderTabs />);
  const tabTexts = screen.getAllByRole('tab').map((tab) => tab.textContent);
  expect(tabTexts).toEqual(['Ongoing99+', 'Completed99', 'Cancelled', 'Refunded']);

  await userEvent.click(screen.getByText('Cancelled'));
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('Cancelled');
});
