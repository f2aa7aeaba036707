import { control } from '@test/control';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Text } from 'react-native';

import { ErrorBoundary } from './ErrorBoundary';

let isBroken = true;

function Home() {
  if (isBroken) throw new Error('A drawing went wrong');
  return <Text>Home</Text>;
}

it('says that the app cannot be drawn, reports it, and begins anew when asked', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  render(
    <ErrorBoundary>
      <Home />
    </ErrorBoundary>,
  );
  expect(screen.getByRole('heading', { name: 'Error Encountered' })).toBeVisible();
  await waitFor(async () => expect(JSON.stringify(await control.get('/insight'))).toContain('RAZ_App'));

  await userEvent.click(screen.getByRole('button', { name: 'Back to Home' }));
  expect(screen.getByText('Error Encountered')).toBeVisible();
  isBroken = false;
  await userEvent.click(screen.getByRole('button', { name: 'Back to Home' }));
  expect(screen.getByText('Home')).toBeVisible();
});
