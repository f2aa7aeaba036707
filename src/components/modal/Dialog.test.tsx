import { press } from '@test/press';
import { render, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';

import { Button } from '../buttons/Button';
import { Dropdown } from '../inputs/Dropdown';
import { Text } from '../text/StyledText';
import { Dialog } from './Dialog';

function Questions() {
  const [depth, setDepth] = useState(0);
  return (
    <>
      <Button title="Delete" onPress={() => setDepth(1)} />
      {depth > 0 && (
        <Dialog>
          <Button title="Yes" onPress={() => setDepth(2)} />
          <Text role="heading">Delete it?</Text>
          <Button title="Keep" onPress={() => setDepth(0)} />
        </Dialog>
      )}
      {depth > 1 && (
        <Dialog label="Last question">
          <Button title="No" onPress={() => setDepth(1)} />
        </Dialog>
      )}
    </>
  );
}

const usable = () => screen.getAllByRole('button').flatMap((one) => (one.closest('[inert]') ? [] : one.textContent));

it('leaves only the top dialog usable, and gives the focus back step by step', async () => {
  render(<Questions />);

  await press('Delete');
  expect(screen.getByRole('dialog', { name: 'Delete it?' })).toHaveFocus();
  expect(usable()).toEqual(['Yes', 'Keep']);

  await press('Yes');
  expect(screen.getByRole('dialog', { name: 'Last question' })).toHaveFocus();
  expect(usable()).toEqual(['No']);

  await press('No');
  expect(screen.getByRole('button', { name: 'Yes' })).toHaveFocus();

  await press('Keep');
  expect(screen.getByRole('button', { name: 'Delete' })).toHaveFocus();
  expect(usable()).toEqual(['Delete']);
});

it('gives the browser’s back button to an open dropdown', async () => {
  render(<Dropdown aria-label="Sex" options={[{ label: 'Female', value: 1 }]} />);
  await press('Sex');
  await waitFor(() => expect(history.state).not.toBeNull());

  history.back();

  await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  expect(screen.getByRole('button', { name: 'Sex' })).toHaveFocus();
});
