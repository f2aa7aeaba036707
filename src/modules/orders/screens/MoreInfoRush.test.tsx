import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';

it('explains the rush visit in three steps, and closes', async () => {
  await signIn();
  openRoute('Modal__MoreInfoRush');
  expect(await screen.findByText('₱1,500')).toBeVisible();
  expect(screen.getAllByRole('listitem')).toHaveLength(3);
  fireEvent.click(screen.getByRole('button', { name: 'Got it!' }));
  await waitForRoute('Start');
});
